/*
 * Exercises the task rules: which tasks are offered, when a script counts as fulfilled, how its
 * Chinese text is put together, and how a sea-god battle is judged. Small helpers build records
 * with just the fields a case needs. Levels and names come from shared tables that beforeAll loads
 * through analysesConfig, while task tables go into separate AnalysesTaskConfig readers.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { analysesConfig } from '../../src/config/analysesConfig';
import { AnalysesTaskConfig } from '../../src/config/analysesTaskConfig';
import type { TaskInfo, TaskScript } from '../../src/config/records/task';
import { formateTaskDesc } from '../../src/config/taskDesc';
import { TASK_SCRIPT_KINDS } from '../../src/config/taskScripts';
import { ROLE_BASE_ID, TASK_TYPE } from '../../src/define';

const { EXP, COPY_CHAPTER, COPY_CHAPTER_INDEX } = ROLE_BASE_ID;

/**
 * The keys of gates are condition numbers, each with its minimum: 1 is the role level, 2 the
 * chapter, 3 the stage in the chapter, 4 the guild level.
 */
const task = (taskId: number, gates: Record<number, number> = {}, taskType = TASK_TYPE.DEVELOP): TaskInfo => ({
  taskId,
  taskType,
  taskName: '',
  taskDesc: '',
  taskScriptType: 1,
  distVerifyTaskValues: gates,
});

const script = (taskScriptName: string, parameters: Record<string, number | string> = {}): TaskScript => ({
  taskScriptName,
  taskScriptType: 0,
  scriptDesc: TASK_SCRIPT_KINDS[taskScriptName]?.desc ?? 'no such kind',
  ...parameters,
});

beforeAll(() => {
  analysesConfig.analysesJson('experiences', [0, 100, 300, 600]);
  analysesConfig.analysesJson('mapInfos', { 10101: { mapId: 10101, mapName: '曲奇岛' } });
  analysesConfig.analysesJson('modelInfos', { '0x11000001': { modelID: '0x11000001', modelName: '小笼包' } });
  // The key 5 differs from activityId 8, yet the title has to be found for activity 8 with index
  // 1.
  analysesConfig.analysesJson('activityInfos', {
    5: { activityId: 8, activityIndex: 1, title: '每日$&', arrActivityAwardInfoList: [] },
  });
});

describe('offered tasks', () => {
  // The body of describe runs while tests are collected, before beforeAll, so the experience table
  // is not loaded yet; it must not be needed until a test asks for tasks.
  const config = new AnalysesTaskConfig();
  config.initTaskConfig('taskTypeInfos', {
    [TASK_TYPE.DEVELOP]: {
      9: task(9, { 1: 2 }),
      3: task(3, { 2: 2, 3: 5 }),
      4: task(4, { 4: 1 }),
      7: task(7),
    },
    [TASK_TYPE.ACTIVE]: { 20: task(20, { 1: 99 }, TASK_TYPE.ACTIVE), 7: task(7) },
  });
  const ids = (type: number, values: Record<number, number>, guildLevel?: number) =>
    config.getAcceptTaskAwardByType(type, values, guildLevel).map((info) => info.taskId);

  // Experience 301 is level 3, enough for task 9. Task 3 is refused although chapter 3 is past 2,
  // because stage 1 is below 5 and the gates are compared separately. Without role values even
  // task 7, which has no gates, is withheld.
  it.each([
    ['each chapter gate by itself', { [EXP]: 301, [COPY_CHAPTER]: 3, [COPY_CHAPTER_INDEX]: 1 }, 0, [7, 9]],
    ['the guild gate', { [EXP]: 0, [COPY_CHAPTER]: 2, [COPY_CHAPTER_INDEX]: 5 }, 1, [3, 4, 7]],
    ['nothing while the role is unknown', {}, 0, []],
  ])('respects %s', (_name, values, guildLevel, expected) => {
    expect(ids(TASK_TYPE.DEVELOP, values, guildLevel)).toEqual(expected);
  });

  it('offers active tasks whatever the level, and none of an unknown type', () => {
    // Task 20 asks for level 99, but that gate does not hold back active tasks.
    expect(ids(TASK_TYPE.ACTIVE, { [EXP]: 0 })).toContain(20);
    expect(ids(TASK_TYPE.HIDDEN, { [EXP]: 0 })).toEqual([]);
  });

  it('takes an achievement file without touching the tasks', () => {
    const tasks = config.getTaskTypeInfos();
    config.initTaskConfig('achieveTaskInfos', { 1: [{ achieveId: 2, achieveLevel: 3 }] });
    expect(config.getTaskTypeInfos()).toBe(tasks);
    expect(config.getAchieveTaskInfoByLevel(1, 3)?.achieveId).toBe(2);
  });

  it('reads the award bits from group 1 on', () => {
    // The results fit thirty bits to a group: 61 = 2 × 30 + 1 falls on bit 1 of group 3, which is
    // set and gives 3. Task 60 falls on the clear bit 0, and 59 on group 2, which is absent; both
    // give 2.
    expect([59, 60, 61].map((taskId) => config.checkTaskAwardStatus({ 3: 0b10 }, taskId))).toEqual([2, 2, 3]);
  });
});

it('compares every script of a role skill with its own progress, a fourth one with nothing', () => {
  const config = new AnalysesTaskConfig();
  const uses = (...counts: number[]) => ({
    arrTaskScript: counts.map((useCount) => script('IsUseSkillCount', { useCount: String(useCount) })),
  });
  const progress = { skillProgress1: 5, skillProgress2: 10, skillProgress3: 1 };
  // The counts are strings, and 10 against '9' holds only if they are compared as numbers. The
  // fourth script has no progress field and is measured against 0, so it passes with 0 and fails
  // with 1.
  expect(config.checkSkillProgressFull(uses(5, 9, 1, 0), progress)).toBe(true);
  expect(config.checkSkillProgressFull(uses(5, 9, 1, 1), progress)).toBe(false);
  expect(config.checkSkillProgressFull(uses(5, 11), progress)).toBe(false);
  expect(config.getTaskCompleteCount(script('IsRoleInfo', { value: 3 }))).toBe(0);
});

it.each([
  ['IsCheckMapPlayTime', { compareType: 1, passTime: '120' }, '通关时间小于[120]秒'],
  ['IsCheckPassMap', { mapId: 10101 }, '通关[曲奇岛]'],
  ['IsCheckPassMap', { mapId: 1 }, ''],
  ['IsPassMapTypeCount', { passCount: 3, mapType: 1 }, '通关3次[主线]关卡'],
  ['IsKillEnemyCount', { chapterId: 0, enemyCount: 5, enemyID: '0' }, '通关消灭[5]只敌人'],
  ['IsKillMapEnemyCount', { mapId: 1, enemyCount: 5, enemyID: '0x11000001' }, '通关消灭[5]只[小笼包]敌人'],
  ['IsMapDropPropsCount', { mapId: 1, propCount: 2, propType: 1, subType: 2 }, '通关收集[2]个[材料]道具'],
  ['IsPvpCount', { pvpType: 2, pvpCount: 5 }, '排位赛中胜利[5]场'],
  ['IsUsePropCount', { useCount: 1, propID: '0x1' }, '累计使用[1]次[propID]道具'],
  ['IsMakeCardCount', { makeCount: 1, star: 0, cardID: '0x11000001' }, '合成[1]张[小笼包]卡牌'],
  ['IsTradeBuyGoods', { buyCount: 2, goodsType: 0 }, '交易场购买[2]个物品'],
  ['IsHaveEquipCount', { equipCount: 2, equipPosType: -1 }, '拥有[2]件'],
  ['IsShopCount', { buyCount: 10 }, '商城购买10件物品'],
  ['IsMakeEquipIDCount', { status: 1, makeCount: 2, equipID: '0x2' }, '成功打造2次装备'],
  ['IsMakeEquipIDCount', { status: 2, makeCount: 2, equipID: '0x2' }, '[status]打造2次装备'],
  ['IsAppendSkillPosCount', { makeCount: 2, attrCount: 3, equipPosType: 3 }, '打造2次有3个追加技能的翅膀装备'],
  ['IsCompleteActivityCount', { activityId: 8, activityIndex: 1, activityCount: 4 }, '完成活动的次数4每日$&活动'],
  ['IsPetLevel', {}, ''],
])('describes %s with %o', (name, parameters, text) => {
  // Failed lookups differ by kind: an unknown map empties the whole text, while an unknown prop
  // leaves [propID] standing. The activity title contains $&, which String.replace would expand to
  // the matched text if it were given as a plain replacement string, so it has to arrive
  // unchanged.
  expect(formateTaskDesc(script(name, parameters))).toBe(text);
});

it('judges a battle by the rules of its sea-god map', () => {
  const config = new AnalysesTaskConfig();
  const card = (cardId: number, useCount: number) => ({ cardId, useCount, costValue: 0, star: 0 });
  const battle = {
    time: 120,
    totalFireValue: 500,
    surplusFireValue: 200,
    distUseCardInfos: { 7: card(7, 3), 8: card(8, 2) },
    arrDieCardInfoList: [],
  };
  // Limits are inclusive, so each is tried at the exact value and one below: fire spent is 500 -
  // 200 = 300, card uses are 3 + 2 = 5. For IsNotUseCard the value is a card id instead, and 8
  // fails because card 8 was played.
  const keeps = (scriptName: string, type: number, limit: number) =>
    config.checkSeaGodScript([{ scriptName, verifyPassValues: { [type]: limit } }], battle);
  expect([keeps('IsPassTime', 2, 120), keeps('IsPassTime', 2, 119)]).toEqual([true, false]);
  expect([keeps('IsConsumeFireCount', 7, 300), keeps('IsConsumeFireCount', 7, 299)]).toEqual([true, false]);
  expect([keeps('IsUseCardCount', 8, 5), keeps('IsUseCardCount', 8, 4)]).toEqual([true, false]);
  expect([keeps('IsNotUseCard', 4, 9), keeps('IsNotUseCard', 4, 8)]).toEqual([true, false]);
});
