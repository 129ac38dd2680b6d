/*
 * Feeds the role store with counters, privileges, skills and levels, and reads back the values
 * derived from them. The tests share one set of stores, so each starts with a reset and with the
 * device clock and systemTimeMgr stopped at the same moment, NOW. End times are written relative
 * to it, which lets the cases probe the very second at which something runs out.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { accountServerData } from '../../src/data/accountServerData';
import { activityServerData } from '../../src/data/activityServerData';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { roleServerData } from '../../src/data/roleServerData';
import { MAP_TYPE, ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE } from '../../src/define';

/**
 * Without a zone the text is read as local time, so it is noon on a Wednesday wherever the test
 * runs; the weekday and hour checks below rely on that. The result is in seconds.
 */
const NOW = new Date('2026-03-04T12:00:00').getTime() / 1000;
const { BASE, NIGHTMARE, HELL, MAGIC_TOWER, ELITE } = MAP_TYPE;

beforeEach(() => {
  vi.useFakeTimers({ now: NOW * 1000 });
  systemTimeMgr.systemTime = NOW;
  resetPlayerData();
});

test('counters: a full message and a change, with the VIP points before it', () => {
  expect(roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COIN)).toBe(0);
  roleServerData.setRoleBaseData({ [ROLE_BASE_ID.VIP]: { value: 300 }, [ROLE_BASE_ID.COIN]: { value: 7 } });
  expect(roleServerData.upVipExp).toBe(300);
  roleServerData.updateRoleBaseValue({ [ROLE_BASE_ID.VIP]: 500 });
  expect({
    pointsBefore: roleServerData.upVipExp,
    pointsNow: roleServerData.getRoleBaseValueById(ROLE_BASE_ID.VIP),
  }).toEqual({ pointsBefore: 300, pointsNow: 500 });
  // A message without VIP points must leave upVipExp at 300; refreshing it on every change would
  // turn it into 500.
  roleServerData.updateRoleBaseValue({ [ROLE_BASE_ID.COIN]: 8 });
  expect(roleServerData.upVipExp).toBe(300);
  roleServerData.beginnerGuideProgress = 12;
  expect(roleServerData.getRoleBaseValueById(ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS)).toBe(12);
});

test('chapter progress counts from 1, the chapter list from 0', () => {
  const list = roleServerData.getChapterIndexInfoList();
  expect(list).toEqual([]);
  expect(roleServerData.getChapterProgress()).toEqual({ chapterId: 1, chapterIndex: 1 });
  roleServerData.updateRoleBaseValue({
    [ROLE_BASE_ID.COPY_CHAPTER]: 3,
    [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 10,
    [ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX]: 4,
  });
  // The list fetched before the update is compared, so it has to be filled in place. Maps without
  // counters get chapter 1, index 0, and the magic tower adds no entry.
  expect(list).toEqual([
    { mapType: BASE, chapterId: 3, chapterIndex: 10 },
    { mapType: NIGHTMARE, chapterId: 1, chapterIndex: 0 },
    { mapType: HELL, chapterId: 1, chapterIndex: 0 },
  ]);
  // Each pair is folded into one number: base gives 3 * 10 + 10 = 40, hell without counters 1 * 10
  // + 1 = 11, and the tower's index 4 stays 4 because its chapter is 0.
  const progress = [BASE, HELL, MAGIC_TOWER, ELITE].map((type) => roleServerData.getChapterProgress(type));
  expect(progress.map(({ chapterId, chapterIndex }) => 10 * chapterId + chapterIndex)).toEqual([40, 11, 4, 0]);
});

// The highest card still running decides: weekly and year together give 5, not 2. A card that ends
// exactly now has run out, so in the third row the season's 4 wins over the year card.
test.each([
  [{ MONTH_CARD_WEEKLY: 1, MONTH_CARD_YEAR: 1 }, 5],
  [{ MONTH_CARD_WEEKLY: 1 }, 2],
  [{ MONTH_CARD_SEASON: 1, MONTH_CARD_YEAR: 0 }, 4],
  [{ MONTH_CARD_WEEKLY: 0, MONTH_CARD_MONTH: -1 }, 0],
])('month cards that end %j after now give level %i', (ends, level) => {
  const counters = Object.entries(ends).map(([card, end]) => [ROLE_BASE_ID[card as 'MONTH_CARD_YEAR'], NOW + end]);
  roleServerData.updateRoleBaseValue(Object.fromEntries(counters));
  expect(roleServerData.getMonthLevel()).toBe(level);
});

test('bits of goddess passes, achievements and guide awards', () => {
  // The results fit six bits for each index, starting at bit 1. 14 sets bits 1 to 3 and gives 3;
  // bit 7 is the first of index 1, bit 18 the sixth of index 2. That lone bit gives 6, so the
  // highest position counts and not the number of bits. Index 3 gives -1 even with all bits set.
  const goddess = (bits: number, index: number) => roleServerData.getGoddessProgress(bits, index);
  expect([
    goddess(14, 0),
    goddess(14, 1),
    goddess(1 << 7, 1),
    goddess(1 << 18, 2),
    goddess(-1, 3),
    goddess(1, 0),
  ]).toEqual([3, 0, 1, 6, -1, 0]);
  // The results fit a bit numbered by the id: 4 sets bit 2, for achievement 2, and 2 sets bit 1,
  // for award 1. A set bit reads as 3 for achievements but as 2 for awards.
  roleServerData.updateRoleBaseValue({ [ROLE_BASE_ID.ACHIEVE_STATUS]: 4, [ROLE_BASE_ID.BEGINNER_GUIDE_AWARD]: 2 });
  expect([1, 2].map((id) => roleServerData.checkAchieveStatus(id))).toEqual([2, 3]);
  expect([1, 2].map((id) => roleServerData.checkBeginnerGuideAward(id))).toEqual([2, 0]);
});

test('privileges: the weakest and strongest active one, and the battle speed that they allow', () => {
  const { BATTLE_SPEED } = ROLE_PRIVILEGE_TYPE;
  const grant = (value: number, privilegeTime: number) =>
    roleServerData.updateRolePrivilegeData({ privilegeType: BATTLE_SPEED, value, privilegeTime });
  expect(roleServerData.getMaxBattleSpeedValue()).toBe(2);
  // Unlike a month card, a privilege that ends exactly now still counts; the 9 that ended a second
  // ago does not.
  grant(5, NOW);
  grant(3, NOW + 60);
  grant(9, NOW - 1);
  expect(roleServerData.getRolePrivilegeDataByType(BATTLE_SPEED)?.value).toBe(3);
  expect(roleServerData.getMaxBattleSpeedTime()?.value).toBe(5);
  expect(roleServerData.getMaxBattleSpeedValue()).toBe(5);
  // Same type and value replace the earlier entry, so the list stays at three and only the 3 is
  // still active.
  grant(5, NOW - 1);
  expect(roleServerData.arrRolePrivilegeDataList).toHaveLength(3);
  expect(roleServerData.getMaxBattleSpeedValue()).toBe(3);
});

test('a device clock that is wrong ends no privilege early, and none late', () => {
  const { BATTLE_SPEED } = ROLE_PRIVILEGE_TYPE;
  roleServerData.updateRolePrivilegeData({ privilegeType: BATTLE_SPEED, value: 3, privilegeTime: NOW + 60 });
  roleServerData.updateRolePrivilegeData({ privilegeType: BATTLE_SPEED, value: 5, privilegeTime: NOW - 60 });
  // Only the device clock moves, while systemTimeMgr stays at NOW. Judged by the device, two hours
  // ahead would end the 3, and two hours back would revive the 5.
  for (const hours of [-2, 0, 2]) {
    vi.setSystemTime((NOW + hours * 3600) * 1000);
    expect(roleServerData.getMaxBattleSpeedValue(), `${hours} hours ahead`).toBe(3);
  }
});

test('privileges of the whole server hold in their days and hours', () => {
  const { BATTLE_SPEED } = ROLE_PRIVILEGE_TYPE;
  const noon = { startSecondTime: 12 * 3600, endSecondTime: 13 * 3600 };
  const privilege = (privilegeValue: number, more = {}) => ({
    platformId: 1,
    logicGroupId: accountServerData.getCurrentLogicGroupId(),
    privilegeType: BATTLE_SPEED,
    privilegeValue,
    beginTime: NOW - 100,
    endTime: NOW,
    arrWeeklyDayList: [3],
    arrDailyIntervalTimeList: [noon],
    noticeTime: 0,
    updateTime: 0,
    ...more,
  });
  // Each entry differs from the first in one field, so its value tells which condition failed. An
  // empty list of weekdays means every day, but an empty list of hours means no time at all.
  activityServerData.setSystemPrivilegeDataList([
    privilege(3),
    privilege(4, { arrWeeklyDayList: [] }),
    privilege(5, { arrWeeklyDayList: [1, 7] }),
    privilege(6, { arrDailyIntervalTimeList: [] }),
    privilege(7, { endTime: NOW - 1 }),
    privilege(8, { logicGroupId: 2 }),
    privilege(9, { arrDailyIntervalTimeList: [{ startSecondTime: 0, endSecondTime: 3600 }] }),
  ]);
  const running = activityServerData.getSystemPrivilegeDataByType(1, BATTLE_SPEED);
  expect(running.map((entry) => entry.privilegeValue)).toEqual([3, 4]);
  expect(roleServerData.getMaxBattleSpeedValue()).toBe(4);
});

test('skills are copies, with level 0 when not learnt; unknown rank awards are dropped', () => {
  const skill = { uin: 5, skillId: 101, skillLevel: 2, skillProgress1: 3, skillProgress2: 0, skillProgress3: 0 };
  roleServerData.updateRoleSkillData(skill);
  roleServerData.getRoleSkillById(101).skillLevel = 9;
  expect(roleServerData.getRoleSkillById(101).skillLevel).toBe(2);
  expect(roleServerData.getRoleSkillById(102)).toMatchObject({ uin: 0, skillId: 102, skillLevel: 0 });
  roleServerData.updateRankAwardData({ id: 1, status: 0, statDate: '', awardDesc: '', awardData: '[]' });
  expect(roleServerData.getRankAwardDataList()).toEqual([]);
});

test('a level-up screen is due until it was shown', () => {
  roleServerData.setCurrentRoleLevel(5);
  roleServerData.updateCurrentRoleLevel(5);
  expect(roleServerData.checkRoleUpLevel()).toBe(false);
  // updateCurrentRoleLevel changes only the level itself; setCurrentRoleLevel also marks it as
  // shown. Here 6 stands against a shown 5 until the call below catches up.
  roleServerData.updateCurrentRoleLevel(6);
  expect({ isDue: roleServerData.checkRoleUpLevel(), level: roleServerData.getCurrentRoleLevel() }).toEqual({
    isDue: true,
    level: 6,
  });
  roleServerData.setCurrentRoleLevel(6);
  expect(roleServerData.checkRoleUpLevel()).toBe(false);
});
