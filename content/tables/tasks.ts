/** Tasks and achievements. */
import type { AwardPropInfo } from '../../src/config/records/prop';
import type { AchieveTaskInfo, TaskInfo, TaskScript } from '../../src/config/records/task';
import { TASK_SCRIPT_KINDS } from '../../src/config/taskScripts';
import {
  CHAPTER_ID,
  MAP_TYPE,
  MODEL_TYPE,
  TASK_ROLE_VALUE_TYPE,
  TASK_SCRIPT_NAME,
  TASK_TYPE,
  TASK_VERIFY_TYPE,
} from '../../src/define';
import { BADGES, FOOD_IDS, MOUSE_IDS } from '../cast';
import type { FeatureTables } from './feature';
import { PROPS, type PropName, wrapped } from './propIDs';

interface Task {
  taskId: number;
  type: TASK_TYPE;
  name: string;
  desc: string;
  script: TaskScript;
  awards: AwardPropInfo[];
  /** Role level from which it is offered. */
  level?: number;
}

const Name = TASK_SCRIPT_NAME;
const script = (name: TASK_SCRIPT_NAME, values: Record<string, number | string>): TaskScript => {
  const kind = TASK_SCRIPT_KINDS[name]!;
  return { taskScriptName: name, taskScriptType: kind.type, scriptDesc: kind.desc, ...kind.values, ...values };
};
const award = (name: PropName, propCount: number): AwardPropInfo => ({ propID: PROPS[name], propCount });

const { DEVELOP, CHALLENGE, WEEKLY, ACTIVE, ACHIEVE } = TASK_TYPE;

/** Ids run from 0 to 749: each has a bit of its own in the player's record. */
const TASKS: Task[] = [
  {
    taskId: 1,
    type: DEVELOP,
    name: '点火开灶',
    desc: '在灶台前沿守住第一批老鼠。',
    script: script(Name.IsPassMapCount, { mapId: 10101 }),
    awards: [award('coin', 500), award('starterGift', 1)],
  },
  {
    taskId: 2,
    type: DEVELOP,
    name: '精益求精',
    desc: '把任意一张卡牌强化一次。',
    script: script(Name.IsUpgradeCount, { modelType: MODEL_TYPE.CARD, upgradeCount: 1 }),
    awards: [award('coin', 500), award('clover', 1)],
  },
  {
    taskId: 3,
    type: DEVELOP,
    name: '渡过洗碗池',
    desc: '学会在水面上布防。',
    script: script(Name.IsPassMapCount, { mapId: 10102 }),
    awards: [award('coin', 800), award('spice', 3)],
  },
  {
    taskId: 4,
    type: DEVELOP,
    name: '初出茅庐',
    desc: '人物等级达到5级。',
    script: script(Name.IsRoleInfo, { taskRoleValueType: TASK_ROLE_VALUE_TYPE.ROLE_LEVEL, value: 5 }),
    awards: [award('ingot', 50)],
  },
  {
    taskId: 5,
    type: CHALLENGE,
    name: '王冠落地',
    desc: '在储藏室里打翻叉冠大王。',
    script: script(Name.IsKillBossCount, { chapterId: CHAPTER_ID.COCOA_CITY, bossID: MOUSE_IDS.king, bossCount: 1 }),
    awards: [award('chest', 1), award('key', 1)],
    level: 3,
  },
  {
    taskId: 31,
    type: WEEKLY,
    name: '七日守城',
    desc: '这一周，城门交给你了。',
    script: script(Name.IsPassMapTypeCount, { mapType: MAP_TYPE.BASE, passCount: 20 }),
    awards: [award('ingot', 50), award('goldClover', 1)],
  },
  {
    taskId: 32,
    type: WEEKLY,
    name: '斩鼠百只',
    desc: '牙签探子见你就跑。',
    script: script(Name.IsKillEnemyCount, {
      chapterId: CHAPTER_ID.COCOA_CITY,
      enemyID: MOUSE_IDS.scout,
      enemyCount: 100,
    }),
    awards: [award('cheese', 100)],
  },
  {
    taskId: 61,
    type: ACTIVE,
    name: '每日出征',
    desc: '通关普通关卡三次。',
    script: script(Name.IsPassMapTypeCount, { mapType: MAP_TYPE.BASE, passCount: 3 }),
    awards: [award('coin', 1000)],
  },
  {
    taskId: 62,
    type: ACTIVE,
    name: '每日强化',
    desc: '强化卡牌两次，成不成都算。',
    script: script(Name.IsUpgradeCount, { modelType: MODEL_TYPE.CARD, upgradeCount: 2 }),
    awards: [award('spice', 2)],
  },
  {
    taskId: 63,
    type: ACTIVE,
    name: '每日采买',
    desc: '在商城买一件东西。',
    script: script(Name.IsShopCount, { buyCount: 1 }),
    awards: [award('flour', 5)],
  },
  {
    taskId: 91,
    type: ACHIEVE,
    name: '弹弓班',
    desc: '拥有三张小笼包。',
    script: script(Name.IsHaveCardCount, { cardID: FOOD_IDS.xiaolong, cardCount: 3 }),
    awards: [],
  },
  {
    taskId: 92,
    type: ACHIEVE,
    name: '灶台英雄',
    desc: '累计通关普通关卡五十次。',
    script: script(Name.IsPassMapTypeCount, { mapType: MAP_TYPE.BASE, passCount: 50 }),
    awards: [],
  },
];

const info = ({ taskId, type, name, desc, script, level = 0 }: Task): TaskInfo => ({
  taskId,
  taskType: type,
  taskName: name,
  taskDesc: desc,
  taskScriptType: script.taskScriptType,
  distVerifyTaskValues: level ? { [TASK_VERIFY_TYPE.LEVEL]: level } : {},
});

const types = [...new Set(TASKS.map(({ type }) => type))];
const taskTypeInfos: Record<number, Record<number, TaskInfo>> = Object.fromEntries(
  types.map((type) => [
    type,
    Object.fromEntries(TASKS.filter((task) => task.type === type).map((task) => [task.taskId, info(task)])),
  ]),
);
const taskScripts: Record<number, TaskScript> = Object.fromEntries(TASKS.map(({ taskId, script }) => [taskId, script]));
const taskAwardInfos: Record<number, AwardPropInfo[]> = Object.fromEntries(
  TASKS.map(({ taskId, awards }) => [taskId, awards]),
);

const achieveTaskInfos: Record<number, AchieveTaskInfo[]> = {
  1: [
    {
      achieveId: 1,
      achieveType: 1,
      achieveLevel: 1,
      achieveName: '灶台新星',
      arrTaskIds: [91, 92],
      awardID: wrapped(BADGES[0]!.modelID),
    },
  ],
};

export default { taskTypeInfos, taskScripts, taskAwardInfos, achieveTaskInfos } satisfies FeatureTables;
