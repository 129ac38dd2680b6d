/*
 * Feeds the account, chat, guild and battle stores with server records and checks the lists and
 * states they derive: tabs of server groups, settings, members, open maps, the player's team and
 * the battle speed. The shared stores are reset before each test. The account tests build their
 * own AccountServerData instead, since a reset keeps account data and one case would leak into the
 * next.
 */
import { beforeEach, expect, test } from 'vitest';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { AccountServerData } from '../../src/data/accountServerData';
import { battleServerData } from '../../src/data/battleServerData';
import { gameServerData } from '../../src/data/gameServerData';
import { guildServerData } from '../../src/data/guildServerData';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { roleServerData } from '../../src/data/roleServerData';
import { MAP_TYPE, MATCH_TYPE, MESSAGE_TYPE, ROLE_BASE_ID, TEAM_STATUS } from '../../src/define';
import type { GuildMember, RoleGroupData, TeamData } from '../../src/protocols/records';

beforeEach(resetPlayerData);

/**
 * logicGroupId is kept apart from groupId, 42 for group 2, so that a mix-up of the two shows in
 * the results.
 */
const group = (groupId: number, more: Partial<RoleGroupData> = {}): RoleGroupData => ({
  groupId,
  groupName: `${groupId}`,
  logicGroupId: 40 + groupId,
  openTime: 0,
  loginTime: 0,
  default: 0,
  white: 0,
  maintainStartTime: 0,
  maintainCompleteTime: 0,
  ...more,
});
const groups = (count: number) => Array.from({ length: count }, (_, i) => group(i + 1));

test.each([
  [0, []],
  [10, [['1-10服', 10]]],
  [
    11,
    [
      ['1-10服', 10],
      ['11-20服', 1],
    ],
  ],
  [
    23,
    [
      ['1-10服', 10],
      ['11-20服', 10],
      ['21-30服', 3],
    ],
  ],
])('%i server groups fall into tabs of ten', (count, tabs) => {
  const account = new AccountServerData();
  account.setGroupOpenList(groups(count));
  // The tab of recent logins comes first even when there are no groups. The others are labelled
  // with their full range however few groups they hold: 23 groups give 10, 10 and 3, the last one
  // still named 21-30.
  const [recent, ...areas] = account.getAreaGroupOpenList();
  expect(recent).toEqual({ areaId: 0, areaName: '最近登录', groupIds: [] });
  expect(areas.map((area) => [area.areaName, area.groupIds.length])).toEqual(tabs);
  expect(areas.flatMap((area) => area.groupIds)).toEqual(groups(count).map((entry) => entry.groupId));
});

test('the proposed group is selected; a proposal of group 0 is passed over', () => {
  const account = new AccountServerData();
  expect({ logicGroupId: account.getCurrentLogicGroupId(), openDay: account.getOpenGroupDay() }).toEqual({
    logicGroupId: 1,
    openDay: 1,
  });
  const opened = new Date('2026-03-01T20:00:00').getTime() / 1000;
  // The default field carries the id of the proposed group. The first record proposes 0 and is
  // passed over, so the next proposal, 2, is selected. Only group 2 has a loginTime, which puts it
  // alone in the recent tab.
  account.setGroupOpenList([
    group(0),
    group(2, { default: 2, loginTime: 9, openTime: opened }),
    group(3, { default: 2 }),
  ]);
  expect({ groupId: account.getGroupId(), logicGroupId: account.getCurrentLogicGroupId() }).toEqual({
    groupId: 2,
    logicGroupId: 42,
  });
  expect(account.getAreaGroupOpenList()[0]?.groupIds).toEqual([2]);
  // Calendar days count, not periods of 24 hours: from 20:00 on the 1st to midnight on the 3rd
  // only 28 hours pass, yet it is day 3.
  systemTimeMgr.systemTime = new Date('2026-03-03T00:00:00').getTime() / 1000;
  expect(account.getOpenGroupDay()).toBe(3);
  expect(() => account.setGroupId(0)).toThrow('服务器ID不能为0');
  expect(account.getGroupId()).toBe(2);
  // The update finds its group by logicGroupId, so 42 changes the second record and leaves its
  // neighbours alone.
  account.updateGameGroupData({ logicGroupId: 42, maintainStartTime: 5, maintainCompleteTime: 6 });
  expect(account.getGroupOpenList().map((entry) => entry.maintainStartTime)).toEqual([0, 5, 0]);
});

// A stored 0 is a real setting and must not be taken for a missing one, and unknown keys are
// carried along. When music is missing, the stored sound is dropped too and both become 0.5.
test.each([
  [{}, { music: 0.5, sound: 0.5 }],
  [{ sound: 1 }, { music: 0.5, sound: 0.5 }],
  [{ music: 0.8 }, { music: 0.8, sound: 0.5 }],
  [
    { music: 0, sound: 0, 7: 1 },
    { music: 0, sound: 0, 7: 1 },
  ],
])('settings %j are completed', (stored, settings) => {
  const account = new AccountServerData();
  account.setSetupData(stored);
  expect(account.getSetupData()).toEqual(settings);
});

test('the latest hundred messages are kept', () => {
  // The loop sends 101 messages, 0 to 100, so exactly the oldest one is pushed out.
  for (let i = 0; i <= 100; i++)
    gameServerData.setChatMessageDataList({ messageType: MESSAGE_TYPE.HALL, message: `${i}` });
  const messages = gameServerData.getChatMessageDataList();
  expect({ count: messages.length, oldest: messages[0]?.message, latest: messages.at(-1)?.message }).toEqual({
    count: 100,
    oldest: '1',
    latest: '100',
  });
});

test('guild members come, change and leave; counters and sums', () => {
  const member = (roleUin: number, post = 0) => ({ roleUin, post }) as GuildMember;
  guildServerData.setGuildMemberList([member(1), member(2)]);
  // With 2 a member leaves, with 1 he is added or replaced. Removing the unknown member 3 and
  // passing null change nothing; member 2 keeps his place in the list with the new post.
  guildServerData.updateGuildMember(member(3), 2);
  guildServerData.updateGuildMember(null, 1);
  guildServerData.updateGuildMember(member(1), 2);
  guildServerData.updateGuildMember(member(2, 5), 1);
  guildServerData.updateGuildMember(member(4), 1);
  expect(guildServerData.getGuildMemberList()).toEqual([member(2, 5), member(4)]);

  guildServerData.updateGuildRechargeDataList([10, 20, 21].map((updateTime) => ({ money: updateTime, updateTime })));
  // Both ends of the period count: 10 + 20 = 30, while the entry at 21 stays out.
  expect(guildServerData.getGuildRechargeValue(10, 20)).toBe(30);
  guildServerData.updateGuildBossCount(7, 0);
  // A count of 0 is a known value, and -1 stands for a boss without a count.
  expect([7, 8].map((id) => guildServerData.getGuildBossCountById(id))).toEqual([0, -1]);
});

const { BASE, NIGHTMARE, HELL, FUSION, ELITE } = MAP_TYPE;
const ID = ROLE_BASE_ID;

// Each row holds the counters, maps that must be open and maps that must be closed, as type,
// chapter and index. Index 10 completes a chapter: base 2-10 opens 3-1 but not 3-2, while at 2-9
// only 2-10 follows. In the last row nightmare 2-10 leaves 3-1 closed, so for nightmare a
// completed chapter alone is not enough.
test.each<[Record<number, number>, [MAP_TYPE, number, number][], [MAP_TYPE, number, number][]]>([
  [
    {},
    [
      [BASE, 1, 1],
      [NIGHTMARE, 1, 1],
      [HELL, 1, 1],
      [FUSION, 0, 2],
    ],
    [
      [BASE, 1, 2],
      [BASE, 2, 1],
      [FUSION, 0, 3],
      [ELITE, 1, 1],
      [ELITE, 0, 1],
    ],
  ],
  [
    { [ID.COPY_CHAPTER]: 2, [ID.COPY_CHAPTER_INDEX]: 10 },
    [
      [BASE, 2, 10],
      [BASE, 3, 1],
      [NIGHTMARE, 1, 1],
    ],
    [
      [BASE, 3, 2],
      [BASE, 4, 1],
      [NIGHTMARE, 2, 1],
    ],
  ],
  [
    { [ID.COPY_CHAPTER]: 2, [ID.COPY_CHAPTER_INDEX]: 9 },
    [
      [BASE, 1, 9],
      [BASE, 2, 10],
    ],
    [[BASE, 3, 1]],
  ],
  [
    { [ID.COPY_CHAPTER]: 2, [ID.NIGHTMARE_CHAPTER]: 2, [ID.NIGHTMARE_CHAPTER_INDEX]: 10, [ID.HELL_CHAPTER_INDEX]: 10 },
    [
      [NIGHTMARE, 2, 10],
      [HELL, 1, 10],
      [HELL, 2, 1],
    ],
    [
      [NIGHTMARE, 3, 1],
      [HELL, 2, 2],
      [HELL, 3, 1],
    ],
  ],
])('the counters %j open these maps and no later ones', (counters, open, closed) => {
  roleServerData.updateRoleBaseValue(counters);
  const isOpen = ([mapType, chapterId, index]: [MAP_TYPE, number, number]) =>
    battleServerData.checkMapOpenStatus({ mapType, chapterId, index });
  // Filtering down to the wrong maps makes a failure print them, instead of a bare true or false.
  expect(open.filter((map) => !isOpen(map))).toEqual([]);
  expect(closed.filter(isOpen)).toEqual([]);
});

const team = (teamId: number, more: Partial<TeamData> = {}) =>
  ({
    teamId,
    matchType: 0,
    status: TEAM_STATUS.READY,
    arrTeamStatusList: [{ uin: 1, isCaptain: true }],
    ...more,
  }) as TeamData;

test('teams are adopted, listed and dissolved', () => {
  const push = (teamData: TeamData) => {
    battleServerData.updateCurrentTeamData(1, teamData);
    battleServerData.updateTeamListData(teamData.teamId, teamData);
  };
  // Player 1 adopts team 5, of which he is a member. Team 4 has no members and is only listed;
  // team 6 is a single match, so it is neither adopted nor listed, though getTeamDatas still holds
  // it.
  push(team(5));
  push(team(4, { arrTeamStatusList: [] }));
  push(team(6, { matchType: MATCH_TYPE.SINGLE_MATCH }));
  expect(battleServerData.getTeamData()?.teamId).toBe(5);
  expect([1, 2].map((uin) => battleServerData.checkUinIsCaptain(uin))).toEqual([true, false]);
  expect(battleServerData.getTeamDataList().map((entry) => entry.teamId)).toEqual([4, 5]);
  // An idle team counts as dissolved and must vanish from the player's own team and from the list
  // alike.
  push(team(5, { status: TEAM_STATUS.IDLE }));
  expect(battleServerData.getTeamData()).toBeNull();
  expect(Object.keys(battleServerData.getTeamDatas())).toEqual(['4', '6']);

  battleServerData.setTeamData(team(6));
  // When player 2 leaves, the team stays with its new data; only the idle status below clears it.
  battleServerData.updateLeaveTeamData(2, team(6, { mapId: 7 }));
  expect(battleServerData.getTeamData()?.mapId).toBe(7);
  battleServerData.updateLeaveTeamData(2, team(6, { status: TEAM_STATUS.IDLE }));
  expect(battleServerData.getTeamData()).toBeNull();
  expect(battleServerData.checkUinIsCaptain(1)).toBe(false);
});

// A speed above the limit falls back to 1 and is not lowered to the limit. Speed 2 stays even with
// a limit of 1.
test.each([
  [3, 2, 1],
  [3, 3, 3],
  [2, 1, 2],
])('speed %i with a limit of %i becomes %i', (chosen, limit, speed) => {
  battleServerData.setBattleSpeedValue(chosen);
  battleServerData.setMaxBattleSpeedTime(limit);
  expect(battleServerData.getBattleSpeedValue()).toBe(speed);
});
