/*
 * Checks when awards count as unfinished, ready to take or taken, by filling the shared player
 * data as the server would and asking activityServerData for the status. An award step carries a
 * map from condition keys to needed values; its status depends on that map, on a time window and
 * on how often it was taken. The later tests cover payments, stages, daily packs, month cards,
 * activity visibility and collections. The data objects are shared by all tests, so they are reset
 * before each one, while the level tables are set up once.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { analysesGuildConfig } from '../../src/config/analysesGuildConfig';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { activityServerData } from '../../src/data/activityServerData';
import { guildServerData } from '../../src/data/guildServerData';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { roleServerData } from '../../src/data/roleServerData';
import {
  ACTIVITY_ID,
  ROLE_BASE_ID as ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../src/define';
import type { RecallRoleData, RechargeData } from '../../src/protocols/records';

const NOW = new Date('2026-03-04T12:00:00').getTime() / 1000;
const DAY_START = new Date('2026-03-04T00:00:00').getTime() / 1000;
const { RECEIVE_AWARD, NOT_FINISHED, RECEIVED } = STATUS;

/**
 * The numbers here must match the other helpers: bills name activity 500 and award 3 in their
 * tags, and `take` uses the same pair.
 */
const award = (verifyAwardValues: Record<number, number>, more = {}) => ({
  uniqueId: 1,
  activityId: 500,
  activityIndex: 2,
  awardIndex: 3,
  activityExchangeType: 1,
  arrAwardPropInfoList: [],
  verifyAwardValues,
  ...more,
});
type Award = ReturnType<typeof award>;
const status = (step: Award, begin = DAY_START, end = NOW) =>
  activityServerData.checkActivityAwardReceiveStatus(step, null, begin, end);

/**
 * `payRmb` is in hundredths, so 600 pays for a condition of 6. In the tag, the third part is the
 * amount, the fourth the activity and the fifth the award's index: 1_2_6_500_3_77 is 6 for award 3
 * of activity 500.
 */
const bill = (payRmb: number, payMoney: number, dateTime: string, tag = '1_2_18_8_0_9'): RechargeData => ({
  billTag: tag,
  payRmb,
  payMoney,
  dateTime,
});
/**
 * `awardCount` is the total taken so far and replaces the earlier one; it is not added to it.
 */
const take = (activityId: number, contentIndex: number, awardCount: number) =>
  activityServerData.updateActivityAwardData({ activityId, contentIndex, awardCount, awardTime: 0 });

/** The player's value for each key after `receiveLogin`. Nearly all differ, so that a key with a wrong source fails. */
const MEASURES: [KEY, number][] = [
  [KEY.ROLE_LEVEL, 3],
  [KEY.ROLE_VIP_LEVEL, 2],
  [KEY.ONLINE_TIME, 101],
  [KEY.PASS_MAP_COUNT, 102],
  [KEY.PASS_FOUR_COUNT, 103],
  [KEY.TEAM_COUNT, 104],
  [KEY.PVP_COUNT, 105],
  [KEY.PASS_ELITE_COUNT, 201],
  [KEY.DAILY_ACTIVE, 202],
  [KEY.DAILY_COST_VITALITY, 203],
  [KEY.HOT_LOVE_POINT, 204],
  [KEY.DAILY_VOTE_COUNT, 205],
  [KEY.DAILY_VOLCANO_PASS_COUNT, 206],
  [KEY.DAILY_SNOW_PASS_COUNT, 207],
  [KEY.DAILY_DESERT_PASS_COUNT, 208],
  [KEY.DAILY_SKY_PASS_COUNT, 209],
  [KEY.DAILY_FUSION_PASS_COUNT, 210],
  [KEY.CONTRIBUTION, 211],
  [KEY.TASK_LEVEL, 1],
  [KEY.BATTLE_LEVEL, 2],
  [KEY.EXPEDITION_LEVEL, 3],
  [KEY.TEAM_LEVEL, 4],
  [KEY.TASK_BUILD_LEVEL, 5],
  [KEY.BATTLE_BUILD_LEVEL, 6],
  [KEY.EXPEDITION_BUILD_LEVEL, 7],
  [KEY.TEAM_BUILD_LEVEL, 8],
  [KEY.CONSUME_MONEY, 301],
  [KEY.TOTAL_RECHARGE, 302],
  [KEY.GUILD_RECHARGE, 303],
  [KEY.CONSUME_TYPE_MONEY, 401],
  [KEY.CARD_COUNT, 401],
  [KEY.RECALL_INVITE_COUNT, 2],
  [KEY.RECALL_RECHARGE_VALUE, 501],
  [KEY.RECALL_BIND_TEAM_COUNT, 502],
  [KEY.RECALL_LOGIN_DAY, 503],
  [KEY.RECALL_TEAM_COUNT, 504],
];

function receiveLogin(): void {
  // Levels are derived from these points with the tables set in `beforeAll`. Experience 300
  // reaches index 3 of its list, and VIP points 20 reach level 2. Guild contributions of 5, 15, 25
  // and 35 give levels 1 to 4, as each level takes 10.
  roleServerData.updateRoleBaseValue({
    [ID.EXP]: 300,
    [ID.VIP]: 20,
    [ID.DAILY_ELITE_PASS_COUNT]: 201,
    [ID.TASK_ACTIVE_VALUE]: 202,
    [ID.DAILY_COST_VITALITY]: 203,
    [ID.MARRY_HOT_LOVE_POINT]: 204,
    [ID.DAILY_VOTE_COUNT]: 205,
    [ID.DAILY_VOLCANO_PASS_COUNT]: 206,
    [ID.DAILY_SNOW_PASS_COUNT]: 207,
    [ID.DAILY_DESERT_PASS_COUNT]: 208,
    [ID.DAILY_SKY_PASS_COUNT]: 209,
    [ID.DAILY_FUSION_PASS_COUNT]: 210,
    [ID.GUILD_CONTRIBUTION]: 211,
    [ID.GUILD_TASK_CONTRIBUTION]: 5,
    [ID.GUILD_BATTLE_CONTRIBUTION]: 15,
    [ID.GUILD_EXPEDITION_CONTRIBUTION]: 25,
    [ID.GUILD_TEAM_CONTRIBUTION]: 35,
  });
  activityServerData.setDailyUpdateData({
    loginDays: 1,
    onlineAwardTime: 101,
    mapCount: 102,
    fourCount: 103,
    teamCount: 104,
    pvpCount: 105,
    trainingGrowCount: 0,
    updateTime: 0,
  });
  guildServerData.setGuildBuildingList(
    [1, 2, 3, 4].map((buildingId) => ({ buildingId, level: 4 + buildingId, propCount: 0 })),
  );
  // The second entry lies one second after the window's end. If it were counted, the sum would be
  // 304 and the check for one more than 303 would fail.
  guildServerData.updateGuildRechargeDataList([
    { money: 303, updateTime: NOW },
    { money: 1, updateTime: NOW + 1 },
  ]);
  // Yesterday's large amounts lie before the window. Today's bills below add up to the same 302 as
  // today's record, 242 and 60.
  activityServerData.setRechargeRecordList([
    { statDate: '2026-03-03', payMoney: 900, consumeMoney: 900 },
    { statDate: '2026-03-04', payMoney: 302, consumeMoney: 301 },
  ]);
  activityServerData.setRechargeDataList([
    bill(600, 60, '2026-03-03 23:59:59'),
    bill(3000, 242, '2026-03-04 00:00:00'),
    bill(600, 60, '2026-03-04 12:00:00'),
  ]);
  // The first record has award index 0 but serves steps of activity 500 whose index is 3. For card
  // upgrades the record carries the step's own index.
  activityServerData.setTimeLimitActivityDataList([
    { activityId: 500, activityIndex: 2, awardIndex: 0, activityValue: 401 },
    { activityId: ACTIVITY_ID.CARD_UPGRADE, activityIndex: 2, awardIndex: 3, activityValue: 6 },
  ]);
  const recalled = { rechargeMoney: 500, bindTeamCount: 500 } as RecallRoleData;
  // Two recalled players make an invite count of 2, and their values are summed: 500 + 1 = 501
  // recharged and 500 + 2 = 502 bound teams.
  activityServerData.setRecallRoleDataList([recalled, { ...recalled, rechargeMoney: 1, bindTeamCount: 2 }]);
  activityServerData.setRecallRoleData({ loginDayCount: 503, teamCount: 504 } as RecallRoleData);
}

beforeAll(() => {
  analysesRoleConfig.initRoleConfig('experiences', [0, 50, 100, 300, 900]);
  analysesRoleConfig.initRoleConfig('vipInfos', { 1: { vipExp: 10 }, 2: { vipExp: 20 }, 3: { vipExp: 30 } });
  const levels = [1, 2, 3, 4].map((level) => ({ level, contribution: 10, ratio: 0 }));
  analysesGuildConfig.initGuildConfig('contributionLevelUp', levels);
});

beforeEach(() => {
  // Both clocks are set to the same moment, the one behind Date and the game's own, so that day
  // limits agree whichever of them is read.
  vi.useFakeTimers({ now: NOW * 1000 });
  systemTimeMgr.systemTime = NOW;
  resetPlayerData();
});

test('every measured condition holds up to what the player has reached', () => {
  receiveLogin();
  // Each value must be enough when reached exactly and too little when one more is asked.
  // Collecting the failing keys shows all of them in one run.
  const missed = MEASURES.filter(([key, value]) => status(award({ [key]: value })) !== RECEIVE_AWARD);
  const exceeded = MEASURES.filter(([key, value]) => status(award({ [key]: value + 1 })) !== NOT_FINISHED);
  expect({ missed, exceeded }).toEqual({ missed: [], exceeded: [] });
});

test('records that have not arrived reach nothing, not even 0', () => {
  // A need of 0 would be met by any number, so this tells a missing record from a real count of 0.
  const keys = [KEY.ONLINE_TIME, KEY.TASK_BUILD_LEVEL, KEY.RECALL_LOGIN_DAY, KEY.CARD_COUNT, KEY.RECHARGE_LOGIN_DAY];
  expect(keys.map((key) => status(award({ [key]: 0 })))).toEqual(keys.map(() => NOT_FINISHED));
  expect(status(award({ [KEY.NEED_MONTH_CARD]: 7 }))).toBe(NOT_FINISHED);
});

// Keys such as COST_TYPE or MAX_COUNT describe a step and are not checked, so a step with nothing
// else stays unfinished. CONSUME_TYPE_MONEY alone would be met by 401, but together with
// CONSUME_TYPE it is not decided here.
test.each<[string, Award, STATUS]>([
  ['all conditions must hold', award({ [KEY.ROLE_LEVEL]: 3, [KEY.ROLE_VIP_LEVEL]: 3 }), NOT_FINISHED],
  [
    'parameters are no conditions',
    award({ [KEY.ROLE_LEVEL]: 3, [KEY.COST_TYPE]: 2, [KEY.COST_VALUE]: 9 }),
    RECEIVE_AWARD,
  ],
  ['a step without conditions', award({ [KEY.MAX_COUNT]: 3 }), NOT_FINISHED],
  [
    'a condition that only the server knows',
    award({ [KEY.CONSUME_TYPE_MONEY]: 1, [KEY.CONSUME_TYPE]: 1 }),
    NOT_FINISHED,
  ],
  ['no month card needed', award({ [KEY.NEED_MONTH_CARD]: 1 }), RECEIVE_AWARD],
  ['a month card that has run out', award({ [KEY.NEED_MONTH_CARD]: 3 }), NOT_FINISHED],
  ['a free purchase', award({ [KEY.PAY_RMB]: 0 }), RECEIVE_AWARD],
  [
    'card upgrades, whose count stands for star and outcome too',
    award(
      { [KEY.CARD_COUNT]: 6, [KEY.UPGRADE_CARD_STAR]: 9, [KEY.UPGRADE_STATUS]: 1 },
      { activityId: ACTIVITY_ID.CARD_UPGRADE },
    ),
    RECEIVE_AWARD,
  ],
  [
    'card upgrades without star and outcome',
    award({ [KEY.CARD_COUNT]: 6 }, { activityId: ACTIVITY_ID.CARD_UPGRADE }),
    NOT_FINISHED,
  ],
])('%s', (_name, step, expected) => {
  receiveLogin();
  expect(status(step)).toBe(expected);
});

test('an award can be taken as often as its limit says, 0 meaning once', () => {
  receiveLogin();
  const once = award({ [KEY.ROLE_LEVEL]: 1, [KEY.MAX_COUNT]: 0 });
  const twice = award({ [KEY.ROLE_LEVEL]: 1, [KEY.MAX_COUNT]: 2 });
  // The step with limit 0 is used up by one taking, the step with limit 2 only by the second.
  take(500, 3, 1);
  expect([status(once), status(twice)]).toEqual([RECEIVED, RECEIVE_AWARD]);
  take(500, 3, 2);
  expect(status(twice)).toBe(RECEIVED);
});

test('every payment of an amount pays for one award', () => {
  const money = award({ [KEY.PAY_MONEY]: 60, [KEY.MAX_COUNT]: 3 });
  const rmb = award({ [KEY.PAY_RMB]: 6, [KEY.MAX_COUNT]: 3 });
  // PAY_MONEY counts bills by their amount alone, here three of 60. PAY_RMB also needs the fitting
  // tag, which the first two have. After two takings, one payment is therefore left for `money`
  // and none for `rmb`.
  activityServerData.setRechargeDataList([
    bill(600, 60, '2026-03-04 10:00:00', '1_2_6_500_3_77'),
    bill(600, 60, '2026-03-04 11:00:00', '1_2_6_500_3_78'),
    bill(600, 60, '2026-03-04 11:00:00', '1_1_6_500_3_78'),
    bill(600, 50, '2026-03-04 11:00:00', '1_2_6_500_4_79'),
  ]);
  take(500, 3, 1);
  expect([status(money), status(rmb)]).toEqual([RECEIVE_AWARD, RECEIVE_AWARD]);
  take(500, 3, 2);
  expect([status(money), status(rmb)]).toEqual([RECEIVE_AWARD, NOT_FINISHED]);
  // A window from 0 to 0 contains none of the bills, so the same payments no longer count.
  expect([status(money, 0, 0), status(award({ [KEY.TOTAL_RECHARGE]: 1, [KEY.MAX_COUNT]: 3 }), 0, 0)]).toEqual([
    NOT_FINISHED,
    NOT_FINISHED,
  ]);
});

test('a pack for 19.9 yuan is paid for by its bill', () => {
  // In floating point, 19.9 * 100 falls just short of 1990, so comparing that product with the
  // bill without rounding would miss the payment.
  activityServerData.setRechargeDataList([bill(1990, 0, '2026-03-04 10:00:00', '1_2_19.9_500_3_77')]);
  expect(status(award({ [KEY.PAY_RMB]: 19.9 }))).toBe(RECEIVE_AWARD);
});

test('first recharges, the days since, and days in a row', () => {
  activityServerData.setFirstRechargeRmbData({ 6: bill(600, 60, '2026-03-03 23:00:00') });
  activityServerData.setFirstPayRmbData({ 12: bill(1200, 120, '2026-03-03 23:00:00') });
  // Days are counted by the calendar: a payment at 23:00 yesterday makes noon today the second
  // day, though only 13 hours have passed.
  const day = (count: number) => status(award({ [KEY.FIRST_RECHARGE_RMB]: 6, [KEY.RECHARGE_LOGIN_DAY]: count }));
  expect([day(2), day(3)]).toEqual([RECEIVE_AWARD, NOT_FINISHED]);
  expect([12, 6].map((amount) => status(award({ [KEY.FIRST_PAY_RMB]: amount })))).toEqual([
    RECEIVE_AWARD,
    NOT_FINISHED,
  ]);

  activityServerData.setRechargeRecordList(
    [2, 3, 4].map((date) => ({ statDate: `2026-03-0${date}`, payMoney: date * 10, consumeMoney: 0 })),
  );
  activityServerData.setRechargeDataList([bill(0, 99, '2026-03-04 10:00:00')]);
  // The days bring 20, 30 and 40, so a need of 30 is met on the last two in a row. Today's bill of
  // 99 does not make up for the first day.
  const row = (days: number) =>
    status(award({ [KEY.TOTAL_RECHARGE]: 30, [KEY.CONTINUOUS_RECHARGE_DAY]: days }), DAY_START - 3 * 86400);
  expect([row(2), row(3)]).toEqual([RECEIVE_AWARD, NOT_FINISHED]);
});

test('goddess awards ask for the stage that their map stands for', () => {
  // The bit set here stands for stage 2 of map 70 in the step's activity index 1. Stage 3 and map
  // 71 stay closed, and so does the same key outside the goddess activity or without a stage
  // passed in.
  roleServerData.updateRoleBaseValue({ [ID.GODDESS_PROGRESS_DATA]: 1 << (6 + 2) });
  const step = award({ [KEY.MAP_ID]: 70 }, { activityId: ACTIVITY_ID.GODDESS, activityIndex: 1 });
  const at = (mapId: number, index: number, entry = step) =>
    activityServerData.checkActivityAwardReceiveStatus(entry, { mapId, index });
  expect([at(70, 2), at(70, 3), at(71, 1)]).toEqual([RECEIVE_AWARD, NOT_FINISHED, NOT_FINISHED]);
  expect(at(70, 1, award({ [KEY.MAP_ID]: 70 }))).toBe(NOT_FINISHED);
  expect(status(step)).toBe(NOT_FINISHED);
});

test('the daily pack opens every daily purchase once', () => {
  const step = (amount: number, more = {}) =>
    award(
      { [KEY.DAILY_PAY_RMB]: amount, [KEY.MAX_COUNT]: 5 },
      { activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, ...more },
    );
  const daily = (entry: Award) => activityServerData.checkDailyRechargeAwardReceiveStatus(entry, DAY_START, NOW);
  expect([daily(step(6)), daily(step(0))]).toEqual([NOT_FINISHED, RECEIVE_AWARD]);
  // This bill names award 3 and opens that one alone. The bill of 18 further down has index 0 and
  // opens award 4, although no bill names it; a step with uniqueId 0 stays closed even then.
  activityServerData.updateRechargeData(bill(600, 60, '2026-03-04 10:00:00', '1_2_6_8_3_77'));
  expect([daily(step(6)), daily(step(6, { awardIndex: 4 }))]).toEqual([RECEIVE_AWARD, NOT_FINISHED]);
  activityServerData.updateRechargeData(bill(1800, 180, '2026-03-04 10:00:00', '1_2_18_8_0_78'));
  expect([daily(step(12, { awardIndex: 4 })), daily(step(12, { uniqueId: 0 }))]).toEqual([RECEIVE_AWARD, NOT_FINISHED]);
  take(ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 3, 1);
  // One taking is enough for the day, despite the MAX_COUNT of 5.
  expect(daily(step(6))).toBe(RECEIVED);
});

test('a month card is there after its payment, once', () => {
  const card = award({ [KEY.MONTH_CARD_RMB]: 30, [KEY.MAX_COUNT]: 9 }, { activityId: ACTIVITY_ID.MONTH_CARD_RMB });
  const monthCard = () => activityServerData.checkMonthCardAwardReceiveStatus(card, DAY_START, NOW);
  // Amount, activity and award all fit, but the second part of the tag is 2. The month card
  // appears only with the next bill, where that part is 3.
  activityServerData.updateRechargeData(bill(3000, 300, '2026-03-04 10:00:00', '1_2_30_9_3_77'));
  expect(monthCard()).toBe(NOT_FINISHED);
  activityServerData.updateRechargeData(bill(3000, 300, '2026-03-04 10:00:00', '1_3_30_9_3_78'));
  expect(monthCard()).toBe(RECEIVE_AWARD);
  take(ACTIVITY_ID.MONTH_CARD_RMB, 3, 1);
  expect(monthCard()).toBe(RECEIVED);
});

test('activities in test are for white-listed accounts', () => {
  const open = [1, 3].map((state) => ({ id: state, open: state, activityId: 7, activityIndex: state }) as never);
  const ids = (white: number) => {
    // The second argument marks the account: 1 also shows the activity in state 3, while 5 and 0
    // leave just the one in state 1.
    activityServerData.setGameActivityDataList(open, white);
    return activityServerData.getGameActivityDataByActivityId(7).map((activity) => activity.id);
  };
  expect([ids(1), ids(5), ids(0)]).toEqual([[1, 3], [1], [1]]);
});

test('collected things by type, without special cards', () => {
  activityServerData.setCollectData([
    { collectId: 9, collectType: 13 },
    { collectId: 5, collectType: 14 },
    { collectId: 0x11000001, collectType: 13 },
  ]);
  const ids = (type: number) => activityServerData.getCollectDataByType(type).map((entry) => entry.collectId);
  // Type 12 gathers the entries of types 13 and 14, sorted by id, whereas 13 gives its own. The
  // entry 0x11000001 appears in neither list.
  expect([ids(12), ids(13)]).toEqual([[5, 9], [9]]);
  // The result follows the order of the ids passed in, and 1 is dropped because it was not
  // collected.
  expect(activityServerData.getCookeryComposeCardUniqueIds([9, 1, 5])).toEqual([9, 5]);
});
