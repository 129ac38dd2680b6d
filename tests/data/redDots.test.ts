/*
 * Checks the red dots, the marks that baseData keeps per form and place in distRedDotDataList.
 * Small tables are loaded once, and before each test the player's data is reset and the clock set
 * to a fixed noon. Most of the checks run through one table of cases: a case arranges data that
 * lights its dots, then spoils one condition, and the check must follow both ways. The remaining
 * tests cover the VIP dot through a month, the counting of stars, the timer that repeats the
 * checks, and the request for bills.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { EventListener } from '../../src/core/EventListener';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { accountServerData } from '../../src/data/accountServerData';
import { activityServerData } from '../../src/data/activityServerData';
import { baseData } from '../../src/data/baseData';
import { battleServerData } from '../../src/data/battleServerData';
import { cardServerData } from '../../src/data/cardServerData';
import { gameServerData } from '../../src/data/gameServerData';
import { guildServerData } from '../../src/data/guildServerData';
import { propServerData } from '../../src/data/propServerData';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { roleServerData } from '../../src/data/roleServerData';
import { taskServerData } from '../../src/data/taskServerData';
import {
  ACTIVITY_ID,
  ACTIVITY_RESET_TYPE,
  ACTIVITY_VERIFY_TYPE,
  ROLE_BASE_ID as ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  NullCard,
} from '../../src/define';
import { FORM_EVENT, FormPath } from '../../src/define/client';
import { play, run } from '../../src/engine/headless';

/**
 * Strings without a zone are read as local time, so MIDNIGHT is the local start of the day in any
 * time zone. All three lie on the same Friday.
 */
const NOW = new Date('2026-03-20T12:00:00').getTime() / 1000;
const MIDNIGHT = new Date('2026-03-20T00:00:00').getTime() / 1000;
const TODAY = '2026-03-20 10:00:00';

const step = (awardIndex: number, verifyAwardValues: Record<number, number>) => ({ awardIndex, verifyAwardValues });
const activity = (uniqueId: number, activityId: number, activityIndex: number, steps: object[], more = {}) => ({
  uniqueId,
  activityId,
  activityIndex,
  activityResetType: 1,
  verifyActivityValues: {},
  arrActivityAwardInfoList: steps.map((one) => ({ ...one })),
  ...more,
});
const task = (taskId: number, taskType: number, more = {}) => ({
  [taskId]: { taskId, taskType, distVerifyTaskValues: more },
});
/**
 * Table keys have eight hex digits, so this fits ids of a single digit only.
 */
const propID = (id: number) => `0x0000000${id}`;

/** Three dishes: one of type 2, and two of type 4. */
const dishes = <T>(make: (id: number, cookeryType: number) => T) =>
  Object.fromEntries(
    (
      [
        [5, 2],
        [6, 4],
        [7, 4],
      ] as const
    ).map(([id, type]) => [propID(id), make(id, type)]),
  );

/**
 * Loaded table by table under these names. The cases depend on the exact numbers: they reach a
 * limit, such as 60 of online time, and then fall just short of it with 59.
 */
const TABLES = {
  propInfos: Object.fromEntries([1, 2].map((id) => [propID(id), { propType: 3, subType: 15, propName: '礼包' }])),
  giftInfos: {
    [propID(1)]: { arrGiftContentList: [{}] },
    [propID(2)]: { arrGiftContentList: [{}, {}] },
  },
  vipInfos: { 0: { monthLostAwardTimes: 3, dailyTrainAutoCount: 1, dailyFreeWishCount: 1 }, 1: { vipExp: 9 } },
  cardInfos: { [propID(9)]: { modelID: propID(9), baseCardId: 9 } },
  trainInfos: { 1: [{ modelID: propID(9), arrSkillBookList: [{ propID: propID(3) }] }] },
  awardInfos: {
    1: { arrAwardVerifyInfoList: [step(1, { 1: 100 })] },
    4: { arrAwardVerifyInfoList: [step(2, { 4: 3 })] },
    13: { arrAwardVerifyInfoList: [step(0, { 13: 2 })] },
  },
  starAwardInfos: { 9: { 1: [{ propID: propID(3), awardIndex: 2, maxCount: 5 }] } },
  chapters: {
    1: {
      chapterId: 1,
      distMapTypes: { 1: [{ mapId: 11 }, { mapId: 12 }], 2: [{ mapId: 13 }], 9: [{ mapId: 14 }, { mapId: 15 }] },
    },
  },
  mapInfos: { 70: { mapId: 70, index: 1 } },
  cookeryInfos: dishes((id, cookeryType) => ({ cookeryID: propID(id), cookeryType })),
  cookeryUpgradeRule: dishes(() => ({ arrUpgradeMaterialList: [{ level: 15, propID: propID(3), propCount: 2 }] })),
  label: {
    activity: [{ menuIndex: 0 }, { menuIndex: 1 }, { menuIndex: 3 }],
    openGroup: [{ menuIndex: 202 }],
    daily_recharge: [
      { menuIndex: 1, distMenuVerifyType: { 59: 6 } },
      { menuIndex: 2, distMenuVerifyType: { 31: 60 } },
      { menuIndex: 3 },
    ],
    achieve: [{ menuIndex: 2, arrSubMenuLabelList: [{ subMenuIndex: 1 }] }, { menuIndex: 3 }],
  },
  activityInfos: {
    1: activity(1, ACTIVITY_ID.DAILY_ONLINE, 1, [step(1, { [KEY.ONLINE_TIME]: 60 })]),
    2: activity(2, ACTIVITY_ID.FIRST_RECHARGE_RMB, 2, [step(1, { [KEY.FIRST_RECHARGE_RMB]: 6 })]),
    3: activity(3, ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 1, [
      step(1, { [KEY.DAILY_PAY_RMB]: 6 }),
      step(2, { [KEY.TOTAL_RECHARGE]: 60 }),
    ]),
    4: activity(4, ACTIVITY_ID.MONTH_CARD_RMB, 1, [step(3, { [KEY.MONTH_CARD_RMB]: 30 })]),
    5: activity(5, ACTIVITY_ID.GODDESS, 1, [step(1, { [KEY.MAP_ID]: 70 })]),
    6: activity(6, ACTIVITY_ID.GUILD_TOTAL_RECHARGE, 1, [step(1, { [KEY.GUILD_RECHARGE]: 50 })]),
    9: activity(9, ACTIVITY_ID.GUILD_ROLE_RECHARGE, 1, [step(1, { [KEY.GUILD_RECHARGE]: 50 })], {
      activityResetType: ACTIVITY_RESET_TYPE.NONE,
    }),
    7: activity(7, ACTIVITY_ID.OPEN_TOTAL_RECHARGE, 1, [step(1, { [KEY.TOTAL_RECHARGE]: 60 })]),
    8: activity(8, ACTIVITY_ID.OPEN_DAILY_VITALITY, 1, [step(1, { [KEY.DAILY_COST_VITALITY]: 30 })]),
    21: activity(21, ACTIVITY_ID.OPEN_LOGIN, 1, [step(1, { [KEY.ROLE_LEVEL]: 0 })], {
      verifyActivityValues: { [ACTIVITY_VERIFY_TYPE.START_DAY]: 1 },
    }),
    22: activity(22, ACTIVITY_ID.OPEN_LOGIN, 2, [step(2, { [KEY.ROLE_LEVEL]: 0 })], {
      verifyActivityValues: { [ACTIVITY_VERIFY_TYPE.START_DAY]: 2 },
    }),
    23: activity(23, ACTIVITY_ID.OPEN_LOGIN, 3, [step(3, { [KEY.ROLE_LEVEL]: 0 })], {
      verifyActivityValues: { [ACTIVITY_VERIFY_TYPE.START_DAY]: 3 },
    }),
  },
  warOrderInfos: Object.fromEntries(
    [1, 50].map((uniqueId) => [
      uniqueId,
      { activityId: 11, rechargeValue: 30, arrWarOrderAwardInfoList: [step(1, { 1: 10 })] },
    ]),
  ),
  taskTypeInfos: {
    6: task(1, 6),
    1: task(2, 1, { 3: 9 }),
    4: {},
    10: task(3, 10),
    8: task(4, 8),
    9: task(5, 9, { 4: 1 }),
  },
  achieveTaskInfos: { 2: [{ achieveId: 6, achieveLevel: 1, arrTaskIds: [4] }] },
  contributionLevelUp: [{ level: 1, contribution: 10 }],
  fusionModelInfo: [
    {
      modelID: propID(8),
      unlockID: propID(3),
      unlockPropCount: 2,
      nextModelID: '',
      arrLevelUpInfoList: [{ level: 5, propID: propID(4), propCount: 1 }],
    },
  ],
  cardLevelUpInfos: {
    [propID(9)]: {
      modelID: propID(9),
      limitLevel: 2,
      arrMaterialInfoList: [{ propID: propID(3) }],
      arrCardLevelUpCostInfoList: [
        { minLevel: 0, maxLevel: 0, arrCostCurrencyList: [{ value: 50 }], arrMaterialCountList: [1] },
        { minLevel: 1, maxLevel: 9, arrCostCurrencyList: [{ value: 60 }], arrMaterialCountList: [2] },
      ],
    },
  },
};

const counters = (values: Record<number, number>) => roleServerData.updateRoleBaseValue(values);
/**
 * The count replaces the one held before: hold(3, 1) after hold(3, 2) leaves 1.
 */
const hold = (propsId: number, propsCount: number) => propServerData.updatePropDataList([{ propsId, propsCount }], []);
/**
 * The defaults light no training dot: one training uses up the dailyTrainAutoCount of 1 in the VIP
 * row 0. An online time of 60 just meets activity 1.
 */
const today = (more = {}) =>
  activityServerData.setDailyUpdateData({
    loginDays: 2,
    onlineAwardTime: 60,
    mapCount: 0,
    fourCount: 0,
    teamCount: 0,
    pvpCount: 0,
    trainingGrowCount: 1,
    updateTime: 0,
    ...more,
  });
/**
 * The third part of the tag gives the price, stored times 100: '1_2_6_8_1_9' becomes a payRmb of
 * 600. payMoney is separate and is 60 unless given.
 */
const pay = (billTag: string, payMoney = 60) =>
  activityServerData.updateRechargeData({
    billTag,
    payRmb: Number(billTag.split('_')[2]) * 100,
    payMoney,
    dateTime: TODAY,
  });
const open = (uniqueId: number, activityId: number, activityTabType: number, more = {}) =>
  activityServerData.updateGameActivityData({
    id: uniqueId,
    uniqueId,
    activityId,
    activityIndex: 1,
    activityTabType,
    ...more,
  } as never);
/** Opens a sale and a ranking of the server group's first days. */
const openGroup = () => {
  // The server group opened one day before NOW, so today is its day 2 and both activities run. Two
  // days later it is day 4, past the endDay of 3.
  const running = [7, 8].map((uniqueId) => ({
    uniqueId,
    activityId: TABLES.activityInfos[uniqueId as 7 | 8].activityId,
    startDay: 2,
    endDay: 3,
    open: 1,
  }));
  activityServerData.setOpenGroupActivityDataList(running as never, 0);
  counters({ [ID.DAILY_COST_VITALITY]: 30 });
};
/**
 * The award was taken a second before today began and must still count as taken.
 */
const takeRankAward = () =>
  activityServerData.updateActivityAwardData({
    activityId: ACTIVITY_ID.OPEN_DAILY_VITALITY,
    contentIndex: 1,
    awardCount: 1,
    awardTime: MIDNIGHT - 1,
  });
/**
 * The empty award value has to be there: without one, a task counts as already awarded and could
 * never light a dot.
 */
const finish = (taskId: number, complete = 1) => {
  taskServerData.setTaskAwardDataList([{ uin: 1, awardIndex: 1, awardValue: 0 }]);
  taskServerData.setTaskDataList([{ uin: 1, taskId, taskProgress: 1, complete }]);
};
/**
 * The status is a set of bits, one per awardIndex, as the cases show: index 0 is 1, index 1 is 2
 * and index 2 is 4. The value must therefore match the step in awardInfos.
 */
const takeAward = (awardIndex: number, awardStatus: number) =>
  activityServerData.updateAwardStatus({ awardIndex, awardStatus });
const warOrder = (uniqueId: number, value: number) =>
  activityServerData.updateWarOrderAwardData([{ uniqueId, awardIndex: 1, value } as never]);
/**
 * The star counts are worked out from the map data by a separate call, so it has to follow the
 * update.
 */
const star = (mapId: number, mapStar: number) => {
  battleServerData.updateMapData({ mapId, mapStar, passTime: 0 });
  baseData.updateChapterStarCount();
};

/**
 * Keeps the names of baseData that begin with "check"; the others become never and drop out of the
 * union, so a mistyped name in a case does not compile.
 */
type Check = { [K in keyof typeof baseData]: K extends `check${string}` ? K : never }[keyof typeof baseData];
/**
 * The places are those that must be lit after arrange, in ascending order; after spoil none of the
 * form's places may be lit.
 */
type Case = [check: Check, formPath: string, places: number[], arrange: () => void, spoil: () => void];

beforeAll(() => {
  run();
  // Loaded as deep copies, so nothing done to a loaded table can change TABLES, from which
  // openGroup still reads.
  for (const [name, table] of Object.entries(TABLES)) analysesConfig.analysesJson(name, structuredClone(table));
});

beforeEach(() => {
  // Only Date is faked, in milliseconds, while systemTime counts seconds. Real timers keep
  // running, so asynchronous code is not held up.
  vi.useFakeTimers({ now: NOW * 1000, toFake: ['Date'] });
  systemTimeMgr.systemTime = NOW;
  resetPlayerData();
  accountServerData.setGroupOpenList([{ groupId: 1, default: 1, logicGroupId: 1, openTime: NOW - 86400 } as never]);
  // Without these counters a new player would have red dots from the start.
  counters({
    [ID.DAILY_VIP_AWARD_STATUS]: 1,
    [ID.DAILY_PRIVILEGE_COUNT]: 3,
    [ID.MONTH_LOST_AWARD_COUNT]: 3,
    [ID.DAILY_FREE_WISH_COUNT]: 1,
  });
});

/**
 * The spoiling step is as small as the rule allows, so that it points to one condition. In the
 * first case gift 2, with two contents, lights the bag's dot, and gift 1, with a single one, does
 * not.
 */
const CASES: Case[] = [
  [
    'checkBagRedDot',
    FormPath.BAG_FORM,
    [3],
    () => hold(2, 1),
    () => propServerData.updatePropDataList([{ propsId: 1, propsCount: 1 }], [2]),
  ],
  [
    'checkCollectRedDot',
    FormPath.COLLECT_FORM,
    [13],
    () => activityServerData.setCollectData([1, 2].map((collectId) => ({ collectId, collectType: 13 }))),
    () => takeAward(13, 1),
  ],
  ['checkTrainRedDot', FormPath.TRAIN_SKILL_FORM, [0], () => today({ trainingGrowCount: 0 }), () => today()],
  ['checkTrainRedDot', FormPath.TRAIN_SKILL_FORM, [0], () => hold(3, 1), () => hold(3, 0.5)],
  [
    'checkCookeryRedDot',
    FormPath.COOKERY_FROM,
    [4],
    () => {
      // Two of prop 3 pay for the step to level 15. Dishes 6 and 7 at 14 can take it, so type 4
      // gets the dot; dish 5 is already at 15, so type 2 gets none.
      hold(3, 2);
      gameServerData.updateCookeryLevel({ 5: 15, 6: 14, 7: 14 });
    },
    () => gameServerData.updateCookeryLevel({ 5: 15, 6: 15, 7: 15 }),
  ],
  [
    'checkStarAwardRedDot',
    FormPath.STAR_AWARD_FORM,
    [9],
    () => {
      // Together 3 + 2 = 5 stars, exactly the maxCount of the award. The status 4 that puts the
      // dot out is the bit of awardIndex 2.
      star(14, 3);
      star(15, 2);
    },
    () => activityServerData.updateStarAwardStatus({ mapType: 9, chapterId: 1, awardStatus: 4 }),
  ],
  [
    'checkLoginAwardRedDot',
    FormPath.LOGIN_AWARD_FORM,
    [0, 1],
    () => {
      today();
      // Built exactly ten days ago, which still counts; one second more and the dots are gone. Two
      // login days reach the first two steps but not the third.
      roleServerData.setRoleData({ uin: 1, buildTime: NOW - 864000 } as never);
    },
    () => {
      systemTimeMgr.systemTime++;
    },
  ],
  [
    'checkActivityRedDot',
    FormPath.ACTIVITY_FORM,
    [3],
    () => {
      today();
      // Begin and end at 0 do not keep the activity from lighting its dot. Number 99 below has no
      // row in activityInfos and lights nothing.
      open(1, ACTIVITY_ID.DAILY_ONLINE, 3, { beginTime: 0, endTime: 0 });
      open(99, ACTIVITY_ID.DAILY_ONLINE, 1);
      // An activity of another weekday gives no dot.
      open(1, ACTIVITY_ID.DAILY_ONLINE, 1, { id: 2, beginWeekDay: 1 });
    },
    () => today({ onlineAwardTime: 59 }),
  ],
  [
    'checkFirstRechargeRedDot',
    FormPath.FIRST_RECHARGE_FROM,
    [0],
    () => activityServerData.setFirstRechargeRmbData({ 6: { dateTime: TODAY } as never }),
    () => counters({ [ID.FIRST_RECHARGE_RMB_STATUS]: 1 }),
  ],
  [
    'checkDailyRechargeRedDot',
    FormPath.DAILY_RECHARGE_FROM,
    [1, 2],
    () => pay('1_2_6_8_1_9'),
    () => activityServerData.setRechargeDataList([]),
  ],
  [
    'checkOpenActivityRedDot',
    FormPath.OPEN_GROUP_FORM,
    [202],
    () => {
      openGroup();
      pay('1_2_6_0_0_9');
    },
    () => {
      systemTimeMgr.systemTime += 2 * 86400;
    },
  ],
  [
    'checkGoddessRedDot',
    FormPath.GODDESS_FORM,
    [1],
    () => counters({ [ID.GODDESS_PROGRESS_DATA]: 1 << 7 }),
    () => counters({ [ID.GODDESS_PROGRESS_DATA]: 2 }),
  ],
  [
    'checkVipRedDot',
    FormPath.VIP_FORM,
    [0],
    () => counters({ [ID.DAILY_VIP_AWARD_STATUS]: 0 }),
    () => counters({ [ID.DAILY_VIP_AWARD_STATUS]: 1 }),
  ],
  ['checkVipRedDot', FormPath.VIP_FORM, [0], () => counters({ [ID.RECHARGE_POINT]: 100 }), () => takeAward(1, 2)],
  ['checkTaskRedDot', FormPath.TASK_FORM, [6], () => finish(1), () => finish(1, 0)],
  [
    'checkTaskRedDot',
    FormPath.TASK_FORM,
    [1],
    () => {
      // The task came with a late stage of the chapter before.
      counters({ [ID.EXP]: 1, [ID.COPY_CHAPTER]: 2, [ID.COPY_CHAPTER_INDEX]: 1 });
      finish(2);
    },
    () => finish(2, 0),
  ],
  [
    'checkTaskRedDot',
    FormPath.FUSION_TASK_FORM,
    [10],
    () => {
      counters({ [ID.EXP]: 1, [ID.COPY_CHAPTER]: 1, [ID.COPY_CHAPTER_INDEX]: 1 });
      finish(3);
    },
    () => finish(3, 0),
  ],
  ['checkAchieveDot', FormPath.ACHIEVE_FORM, [2], () => finish(4), () => counters({ [ID.ACHIEVE_STATUS]: 1 << 6 })],
  [
    'checkGuildRedDot',
    FormPath.GUILD_FORM,
    [2, 3],
    () => {
      // Place 2 comes from the recharge of 50 that activity 6 asks for, place 3 from the finished
      // task. Leaving the guild puts out both.
      guildServerData.setGuildData({ guildId: 1 } as never);
      guildServerData.updateGuildRechargeDataList([{ money: 50, updateTime: MIDNIGHT }]);
      open(6, ACTIVITY_ID.GUILD_TOTAL_RECHARGE, 0);
      counters({ [ID.EXP]: 1, [ID.COPY_CHAPTER]: 1, [ID.COPY_CHAPTER_INDEX]: 1 });
      finish(5);
    },
    () => guildServerData.setGuildData(null),
  ],
  [
    'checkGuildRedDot',
    FormPath.GUILD_FORM,
    [2],
    () => {
      guildServerData.setGuildData({ guildId: 1 } as never);
      guildServerData.updateGuildRechargeDataList([{ money: 50, updateTime: MIDNIGHT }]);
      // The recharge was made at MIDNIGHT and counts because the activity begins in that very
      // second; begun one second later, it leaves the recharge out.
      open(9, ACTIVITY_ID.GUILD_ROLE_RECHARGE, 0, { beginTime: MIDNIGHT, endTime: NOW });
    },
    () => open(9, ACTIVITY_ID.GUILD_ROLE_RECHARGE, 0, { beginTime: MIDNIGHT + 1, endTime: NOW }),
  ],
  [
    'checkShopRedDot',
    FormPath.SHOP_FROM,
    [2],
    () => pay('1_3_30_9_3_9'),
    () => activityServerData.setRechargeDataList([]),
  ],
  ['checkShopRedDot', FormPath.SHOP_FROM, [2], () => counters({ [ID.MONTH_CARD_MONTH]: NOW }), () => takeAward(4, 4)],
  [
    'checkPrivilegeRedDot',
    FormPath.PRIVILEGE_FORM,
    [0],
    () => counters({ [ID.DAILY_PRIVILEGE_COUNT]: 2 }),
    () => counters({ [ID.DAILY_PRIVILEGE_COUNT]: 3 }),
  ],
  [
    'checkWarOrderRedDot',
    FormPath.WAR_ORDER_FORM,
    [50],
    () => {
      activityServerData.setWarOrderOpenDataList([{ uniqueId: 50 } as never]);
      // A value of 10 is just enough. The later record names order 1, yet its 9 puts out the dot
      // of order 50; both orders have activityId 11.
      warOrder(50, 10);
    },
    () => warOrder(1, 9),
  ],
  [
    'checkRankAwardDataRedDot',
    FormPath.RANK_AWARD_DATA_FORM,
    [0],
    () => roleServerData.setRankAwardDataList([{ id: 1, status: 0 } as never]),
    () => roleServerData.updateRankAwardData({ id: 1, status: 1 } as never),
  ],
  [
    'checkWishCoinRedDot',
    FormPath.WISH_AWARD_FORM,
    [1],
    () => counters({ [ID.DAILY_FREE_WISH_COUNT]: 0, [ID.FREE_WISH_TIME]: NOW, [ID.FREE_TEN_WISH_TIME]: NOW - 1 }),
    () => counters({ [ID.DAILY_FREE_WISH_COUNT]: 1 }),
  ],
  ['checkOpenRankAwardDataRedDot', FormPath.OPEN_GROUP_RANK_FORM, [209], openGroup, takeRankAward],
  [
    'checkFusionDot',
    FormPath.FUSION_MODEL_FORM,
    [0],
    () => {
      // From level 4 the next step, to 5, costs one of prop 4.
      cardServerData.setFusionCardDataList([{ ...NullCard, cardId: 8, level: 4 }]);
      hold(4, 1);
    },
    () => hold(4, 0),
  ],
  ...[
    () => cardServerData.updateCardLevelData(1, { uin: 1, cardId: 9, level: 2 }),
    // 50 coins were the price of the current level; the next one costs 60.
    () => counters({ [ID.COIN]: 50 }),
    () => hold(3, 1),
  ].map(
    (spoil): Case => [
      'checkCardLevelUpDot',
      FormPath.COMPOSE_FORM,
      [0],
      () => {
        // Just enough for the next level: 60 coins and two of prop 3. The three spoilers each
        // break one condition: level 2 is the limitLevel, 50 coins are too few, and so is one
        // prop.
        counters({ [ID.COIN]: 60 });
        hold(3, 2);
      },
      spoil,
    ],
  ),
];

/**
 * A place that is stored with 0 counts as unlit, and a form without an entry has no dots. Integer
 * keys come in ascending order, so the result needs no sorting.
 */
const dotsOf = (formPath: string) =>
  Object.entries(baseData.distRedDotDataList[formPath] ?? {}).flatMap(([place, dot]) => (dot ? Number(place) : []));

test.each(CASES)('%s: %s', (check, formPath, places, arrange, spoil) => {
  const run = baseData[check] as () => void;
  // Run before anything is arranged, to show that the dots are not there from the start. The third
  // run, without a reset, shows that the check also clears dots and doesn't just add them.
  run();
  expect(dotsOf(formPath)).toEqual([]);
  arrange();
  run();
  expect(dotsOf(formPath)).toEqual(places);
  spoil();
  run();
  expect(dotsOf(formPath)).toEqual([]);
});

// On day 20 with 5 awards taken, missed days can be made up. With 19 taken nothing before today is
// missing, and three make-ups use up the monthLostAwardTimes of 3. Two days without an award on
// day 3 light no dot either.
test.each([
  [20, 0, 5, [0]],
  [3, 0, 1, []],
  [20, 0, 19, []],
  [20, 3, 5, []],
])('on day %i, after %i make-ups and %i awards, the VIP dot is %j', (day, lost, taken, places) => {
  systemTimeMgr.systemTime = new Date(2026, 2, day, 12).getTime() / 1000;
  counters({ [ID.MONTH_LOST_AWARD_COUNT]: lost, [ID.MONTH_AWARD_COUNT]: taken });
  baseData.checkVipRedDot();
  expect(dotsOf(FormPath.VIP_FORM)).toEqual(places);
});

test('stars are counted by chapter and type, elite maps apart', () => {
  // Maps 11 and 12 give type 1 its 6 stars, and 13, of type 2, brings the chapter to 9. Map 14 is
  // of type 9 and is left out of that sum. In the second result the outer key is the type and the
  // inner one the chapter.
  for (const mapId of [11, 12, 13, 14]) star(mapId, 3);
  expect(baseData.distChapterStarCounts).toEqual({ 1: 9 });
  expect(baseData.distChapterTypeStarCounts).toEqual({ 1: { 1: 6 }, 9: { 1: 3 } });
});

test('the dots are checked every three seconds, also after one of the checks has failed', async () => {
  const events: string[] = [];
  const note = () => events.push(Object.keys(baseData.distRedDotDataList[FormPath.FUSION_FORM] ?? {}).join());
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  // One check now throws whenever it asks for an activity; the others must still run and the error
  // be logged.
  const broken = vi.spyOn(analysesActivityConfig, 'getActivityInfoByActivityId').mockImplementation(() => {
    throw new Error('broken table');
  });
  EventListener.on(FORM_EVENT.CHECK_RED_DOT_DATA, note);
  cardServerData.setFusionCardDataList([{ ...NullCard, cardId: 8, level: 4 }]);
  baseData.startCheckTimer();
  // A second start must not add a second timer: 3.5 seconds give one event, and 3 more give one
  // further.
  baseData.startCheckTimer();
  await play(3.5);
  hold(4, 1);
  await play(3);
  // The listener finds the dots already updated: nothing in the first round, and place 0 once the
  // material is there. The dot of the model form is passed on to FUSION_FORM.
  expect(events).toEqual(['', '0']);
  expect(baseData.distRedDotDataList[FormPath.FUSION_MODEL_FORM]).toEqual({ 0: 1 });
  expect(error).toHaveBeenCalled();
  broken.mockRestore();
  error.mockRestore();
  EventListener.off(FORM_EVENT.CHECK_RED_DOT_DATA, note);
  resetPlayerData();
  await play(10);
  expect(events).toHaveLength(2);
});

test('bills are asked for while a payment waits for its own, one request at a time', async () => {
  const requests: (() => void)[] = [];
  baseData.services = {
    ...baseData.services,
    // The promise stays open until the test calls its resolve, so the first request is still under
    // way when the second call comes.
    getRechargeRecordListByTime: () => new Promise<void>((resolve) => requests.push(resolve)),
  };
  await baseData.getRechargeRecordListByTime();
  expect(requests).toHaveLength(0);
  activityServerData.arrRechargeMaskDataList.push('a', 'a', 'b');
  const first = baseData.getRechargeRecordListByTime();
  // Returns at once without asking; if it waited for the open request, this await would never end.
  await baseData.getRechargeRecordListByTime();
  expect(requests).toHaveLength(1);
  // The bill arrives before the request is answered. It settles one waiting payment, not every one
  // with its tag, so one of the two 'a' remains.
  activityServerData.setRechargeDataList([{ billTag: 'a', payRmb: 0, payMoney: 0, dateTime: TODAY }]);
  requests[0]?.();
  await first;
  expect(activityServerData.arrRechargeMaskDataList).toEqual(['a', 'b']);
});
