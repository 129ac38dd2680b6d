/*
 * Checks what the activity configuration derives from its tables: the activity behind an award
 * step, the time window of a recurring activity, texts filled from numbered values, and the state
 * of a war-order step. One config object serves all tests, and the experience table is loaded into
 * a shared role config by the test that needs it.
 */
import { describe, expect, it } from 'vitest';
import { AnalysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { ACTIVITY_RESET_TYPE } from '../../src/define';

const config = new AnalysesActivityConfig();
/**
 * A date without a zone is read as local time, so the expected windows are local days as well.
 */
const seconds = (date: string) => new Date(date).getTime() / 1000;

it('tells every award step which activity it belongs to, again after a refresh', () => {
  const table = (uniqueId: number) => ({
    [uniqueId]: {
      uniqueId,
      activityId: 8,
      activityIndex: 2,
      awardDesc: 'PAY_RMB',
      arrActivityAwardInfoList: [{ awardIndex: 1, arrAwardPropInfoList: [{ propID: '0x1', propCount: 1 }] }],
    },
  });
  for (const uniqueId of [5, 6]) {
    config.initActivityConfig('game/activityInfos.json', table(uniqueId));
    expect(config.getActivityInfoByAwardIndex(uniqueId, 1)).toMatchObject({
      uniqueId,
      activityId: 8,
      activityIndex: 2,
      awardDesc: 'PAY_RMB',
    });
  }
  // The second table replaces the first: activity 5 is gone once 6 has been loaded.
  expect(config.getActivityInfoById(5)).toBeUndefined();
  expect(config.getActivityInfoByActivityIndex(8, 2)).toBe(config.getActivityPropFrom('0x1'));
});

// Daily and weekly windows end at the midnight that starts the next one, monthly and quarterly
// ones a second before it. Weeks begin on Monday, so Sunday 19 May still belongs to the week of
// the 13th.
it.each([
  ['DAILY', '2024-05-19T23:59:00', '2024-05-19T00:00:00', '2024-05-20T00:00:00'],
  ['WEEKLY', '2024-05-19T12:00:00', '2024-05-13T00:00:00', '2024-05-20T00:00:00'],
  ['WEEKLY', '2024-05-13T00:00:00', '2024-05-13T00:00:00', '2024-05-20T00:00:00'],
  ['MONTH', '2024-02-10T12:00:00', '2024-02-01T00:00:00', '2024-02-29T23:59:59'],
  ['QUARTER', '2024-12-31T12:00:00', '2024-10-01T00:00:00', '2024-12-31T23:59:59'],
] as const)('%s activities at %s run from %s to %s', (reset, now, begin, end) => {
  const info = { activityResetType: ACTIVITY_RESET_TYPE[reset] };
  expect(config.getActivityTime(info, seconds(now))).toEqual({ beginTime: seconds(begin), endTime: seconds(end) });
});

it('leaves the window of other activities to the server', () => {
  expect(config.getActivityTime(null, 1000).beginTime).toBe(0);
});

describe('award descriptions', () => {
  // Values are keyed by parameter number, and a 0 drops the whole clause between commas: 19
  // belongs to MAX_COUNT, so only the part with PAY_RMB is left. Seconds are rounded down to
  // minutes, 150 giving 2. A placeholder stays as it stands when its value has no word, when it is
  // hidden, or when it is the third of its kind.
  it.each([
    ['a clause of 0 goes', 'MAX_COUNT次,PAY_RMB元', { 19: 0, 26: 6 }, '6元'],
    ['a text of one clause goes', 'MAX_COUNT次', { 19: 0 }, ''],
    ['nothing to drop', '每日一次', { 19: 0 }, '每日一次'],
    ['a single rank', '第START_RANK-END_RANK名', { 12: 4, 13: 4 }, '第4名'],
    ['a range of ranks', '第START_RANK-END_RANK名', { 12: 4, 13: 10 }, '第4-10名'],
    ['seconds as minutes', 'ONLINE_TIME分钟', { 20: 150 }, '2分钟'],
    ['two decimals', 'LUCKY_WATCH_TIME秒', { 55: 1.5 }, '1.50秒'],
    ['a word', 'UPGRADE_STATUS', { 68: 2 }, '成功'],
    ['a value without a word', 'UPGRADE_STATUS', { 68: 3 }, 'UPGRADE_STATUS'],
    ['two places, not three', 'PAY_MONEY/PAY_MONEY/PAY_MONEY', { 25: 7 }, '7/7/PAY_MONEY'],
    ['a month card', 'NEED_MONTH_CARD可领,每日', { 29: 3 }, '月卡可领,每日'],
    ['no month card', 'NEED_MONTH_CARD可领,每日', { 29: 0 }, '每日'],
    ['a currency', 'COST_VALUECOST_TYPE', { 17: 2, 18: 5 }, '5元宝'],
    ['a map', '通关MAP_ID', { 10: 10101 }, '通关曲奇岛'],
    ['a hidden parameter', 'DAY', { 30: 5 }, 'DAY'],
    ['no template', undefined, { 19: 5 }, ''],
  ])('of activities: %s', (_name, template, values, text) => {
    expect(config.dealActivityAwardDesc(template, values, { mapName: '曲奇岛' })).toBe(text);
  });

  it('of award tables write a 0 and name the month card', () => {
    // Here a 0 is written out, whereas in an activity text it would remove its clause.
    expect(config.dealAwardDesc('MONTH_CARD_LEVEL,PVP_POINT,ROLE_LEVEL', { 4: 5, 5: 9, 11: 0 })).toBe(
      '年卡,0,ROLE_LEVEL',
    );
  });

  it('of war orders drop conditions of 0 and name the level of an experience', () => {
    // The level is the number of thresholds reached: 500 lies between 300 and 600, so it is level
    // 3.
    analysesRoleConfig.initRoleConfig('experiences', [0, 100, 300, 600]);
    const template = '消耗VITALITY体力,获得EXP经验';
    expect(config.dealWarOrderAwardDesc(template, { 1: 0, 2: 500 })).toBe('获得500经验');
    expect(config.dealWarOrderAwardDesc(template, { 1: 3, 2: 500 })).toBe('消耗3体力,获得500经验');
    expect(config.dealWarOrderAwardDesc('达到LEVEL级', { 2: 500 })).toBe('达到3级');
  });
});

const [CLAIM, NOT_YET, TAKEN] = [1, 2, 3];
// The threshold comes first: 99 of 100 is not yet, even with the free award taken. Then an open
// free award can be claimed. The paid award counts only once something was paid, and 18 is enough
// though the step now names 30. Without payment a taken free award settles the step.
it.each([
  ['below a threshold, whatever was taken', { value: 99, freeAwardStatus: TAKEN }, NOT_YET],
  ['free award open', { freeAwardStatus: NOT_YET }, CLAIM],
  ['track not bought', { freeAwardStatus: TAKEN, awardStatus: NOT_YET }, TAKEN],
  ['track bought, paid award open', { freeAwardStatus: TAKEN, awardStatus: NOT_YET, rechargeValue: 30 }, CLAIM],
  ['bought for an earlier price', { freeAwardStatus: TAKEN, awardStatus: NOT_YET, rechargeValue: 18 }, CLAIM],
  ['everything taken', { freeAwardStatus: TAKEN, awardStatus: TAKEN, rechargeValue: 30 }, TAKEN],
])('judges a war-order step: %s', (_name, progress, status) => {
  const step = { verifyAwardValues: { 1: 100 }, rechargeValue: 30 };
  const fresh = { value: 100, freeAwardStatus: NOT_YET, awardStatus: NOT_YET, rechargeValue: 0 };
  // The case overrides the fresh progress, so it names only what differs from a reached threshold
  // with nothing taken and nothing paid.
  expect(config.checkWarOrderAwardStatus({ ...fresh, ...progress }, step)).toBe(status);
});
