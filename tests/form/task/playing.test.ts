/** From a task's button to its screen, the deed there, and the progress that it brings. */
import { isDeepStrictEqual } from 'node:util';
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS, type FoodName, THINGS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { fits } from '../../../sandbox/logic/taskScripts';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesRoleConfig } from '../../../src/config/analysesRoleConfig';
import { analysesTaskConfig } from '../../../src/config/analysesTaskConfig';
import type { TaskScript } from '../../../src/config/records/task';
import { formMgr, type Place } from '../../../src/core/formMgr';
import { placeOfMap } from '../../../src/data/places';
import { roleServerData } from '../../../src/data/roleServerData';
import { taskServerData } from '../../../src/data/taskServerData';
import { MAP_TYPE, TASK_SCRIPT_TYPE, TASK_TYPE } from '../../../src/define';
import { ROLE_TEMP_DATA_ID as CHOSEN, FormPath } from '../../../src/define/client';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { COMMON_WAYS, goToTask, placeOfTask, SKILL_WAYS, TASK_WAYS } from '../../../src/form/task/goTo';
import { placeOf, singleScriptOf } from '../../../src/form/task/tasks';
import { openAs, type Session } from '../../play/openAs';
import { confirmBox, pieceOf, tapItem } from '../role/fixture';

const { ACTIVE, DEVELOP, WEEKLY, ACHIEVE, GUILD_WEEKLY_TASK } = TASK_TYPE;
const TABS = { [ACTIVE]: '每日任务', [DEVELOP]: '成长任务', [WEEKLY]: '每周任务' };

afterEach(() => void vi.mocked(Math.random).mockRestore?.());

const tasksOf = (type: number) => Object.values(analysesTaskConfig.getAcceptTaskByType(type)!);

async function pick(me: Session, ...foods: FoodName[]) {
  const cells = () => me.find('cardScrollViewNode').findComponents(CardGrid);
  for (const food of foods) await me.tap(cells().find(({ modelID }) => modelID === FOOD_IDS[food])!.node);
}

const DEEDS: [task: string, type: keyof typeof TABS, deed: (me: Session) => Promise<unknown>][] = [
  ['每日强化', ACTIVE, (me) => pick(me, 'xiaolong', 'stove').then(() => me.tap('cardUpgradeBtn'))],
  [
    '每日采买',
    ACTIVE,
    async (me) => {
      await me.tap('购买', me.find('火候手记').parent!);
      await me.tap('确定');
    },
  ],
  ['自己下厨', DEVELOP, (me) => pick(me, 'stove').then(() => me.tap('cardComposeBtn'))],
  [
    '画龙点睛',
    DEVELOP,
    async (me) => {
      await tapItem(me, THINGS.iceBlowpipe.modelID);
      await tapItem(me, PROPS.catGem);
      await confirmBox(me);
    },
  ],
];

test.each(DEEDS)('%s leads to where it is done, and then waits to be claimed', async (name, type, deed) => {
  const me = await openAs('demo', (player) => {
    pieceOf(player, THINGS.iceBlowpipe).gem0 = 1;
  });
  await me.finish(formMgr.openFormPath(FormPath.TASK_FORM));
  await me.tap(TABS[type], me.find('baseMenuNode'));
  if (type === DEVELOP) {
    await me.tap('一键领取');
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.tap(TABS[ACTIVE]);
    await me.tap(TABS[DEVELOP]);
  }
  await me.tap('立即前往', me.find(`${name} `).parent!);
  await me.wait(0.6);
  vi.spyOn(Math, 'random').mockReturnValue(0);
  await deed(me);
  const { taskId } = tasksOf(type).find(({ taskName }) => taskName === name)!;
  expect({ complete: taskServerData.getTaskDataById(taskId)?.complete, faults: me.faults() }).toEqual({
    complete: 1,
    faults: [],
  });
});

/** Whether battles that begin there bring on the script. Of other deeds the tables don't tell where they are done. */
const counts = (script: TaskScript, place: Place | null | undefined) =>
  script.taskScriptType !== TASK_SCRIPT_TYPE.PASS ||
  Object.values(analysesChapterConfig.distMapInfos).some(
    ({ mapId, mapType, chapterId }) =>
      isDeepStrictEqual(placeOfMap({ mapType, chapterId }), place) && fits(script, { mapId, mapType, chapterId }),
  );

test('the button of every task, achievement and skill opens a screen where the deed counts', async () => {
  const me = await openAs('demo');
  // Whoever has looked at a harder map last is led there by what counts anywhere.
  Object.assign(roleServerData.distRoleTempDataList, { [CHOSEN.MAP_TYPE]: MAP_TYPE.HELL, [CHOSEN.CHAPTER_ID]: 2 });
  const tasks = Object.values(analysesTaskConfig.getTaskTypeInfos()).flatMap((infos) => Object.values(infos));
  const skills = Object.values(analysesRoleConfig.distRoleSkillTasks).flatMap(([first]) => first!.arrTaskScript);
  const roads = [
    ...tasks.map((task) => {
      const known = [ACHIEVE, GUILD_WEEKLY_TASK].includes(task.taskType) ? COMMON_WAYS : TASK_WAYS;
      return { name: task.taskName, script: singleScriptOf(task)!, place: placeOf(task, known) };
    }),
    ...skills.map((script) => ({
      name: script.scriptDesc,
      script,
      place: placeOfTask(script.taskScriptType, script, SKILL_WAYS),
    })),
  ];
  const astray: string[] = [];
  for (const { name, script, place } of roads) {
    await me.finish(goToTask(place));
    if (!me.screens().length || me.faults().length || !counts(script, place)) astray.push(name);
    formMgr.destroyAllForm();
    await me.wait();
  }
  expect({ astray, toasts: me.toasts, faults: me.faults() }).toEqual({ astray: [], toasts: [], faults: [] });
});
