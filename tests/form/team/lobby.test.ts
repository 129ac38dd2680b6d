/*
 * Plays the team lobby by taps on shown texts and node names, while the sandbox world behind the
 * same session lets a test act for the server and for other players. What is changed directly in
 * that world reaches the screen later, so a wait usually stands between such a step and the
 * reading of the result. The session's line lies between the two sides: it can refuse, lose, delay
 * or cut what passes, and its record of calls shows what the client has asked for. Results are
 * mostly compared as one object of buttons, captains and toasts, so that a failure shows the whole
 * state.
 */
import { expect, test, vi } from 'vitest';
import { roomRoleOf } from '../../../sandbox/logic/role';
import type { Player } from '../../../sandbox/Player';
import { enterTown, leaveTown } from '../../../sandbox/room/town';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { ScrollList } from '../../../src/components/list';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_STATE,
  CHAPTER_ID,
  FRIEND_TYPE,
  GAME_CODE,
  MAP_TYPE,
  MATCH_TYPE,
  ROLE_BASE_ID,
  TASK_SCRIPT_TYPE,
} from '../../../src/define';
import { CHAPTER_FORM_EVENT, FormPath } from '../../../src/define/client';
import { press } from '../../../src/engine/headless';
import { goToTask, placeOfTask } from '../../../src/form/task/goTo';
import { logicClient } from '../../../src/net/LogicClient';
import { teamClient } from '../../../src/net/TeamClient';
import { openAs, type Session } from '../../play/openAs';
import { addVisitor, inTown, untilTeamIsReady } from '../../town/fixture';

const MAP = 10102;

/**
 * Works on the server's side, without a tap or a call of the client. The captain is added before
 * the team is published, so the lobby does not announce a team without members.
 */
function foundTeam(captain: Player) {
  const lobby = lobbyOf(captain.world);
  const team = lobby.create(MATCH_TYPE.NONE, MAP)!;
  team.add(captain);
  lobby.publish(team);
  return team;
}

/**
 * Takes the player out on the server's side. A team of which he was the only member goes from the
 * list, and otherwise the next member becomes captain; the tests rely on both.
 */
const drop = (player: Player) => lobbyOf(player.world).leave(player, BATTLE_RESULT_TYPE.EXCEPTION);

/** Each visitor stands in the town with a team of his own. */
async function inLobby(...captains: string[]) {
  const { me, town } = await inTown();
  // The second argument grows by 50 with each name: three names give 900, 950 and 1000, so no two
  // visitors share it.
  const visitors = captains.map((name, i) => addVisitor(me.player, 900 + 50 * i, {}, name).player);
  visitors.forEach(foundTeam);
  await me.wait(1);
  await me.tap('teamNode');
  await me.until(() => me.screens().includes('TeamForm'));
  return { me, town, visitors };
}

/**
 * Does not check that a team has come of it, so tests of a refused founding can use it too. The
 * button has to be on the screen already.
 */
async function create(me: Session): Promise<void> {
  await me.tap('创建队伍');
  // The lobby founds the team a second after the tap.
  await me.wait(1.1);
}

const gotoTeam = () => goToTask(placeOfTask(TASK_SCRIPT_TYPE.TEAM, undefined));

/**
 * The order is that of this fixed list and not that of the screen, and a text shown twice counts
 * once. Comparisons therefore do not depend on the layout.
 */
const buttons = (me: Session) => ['创建队伍', '开始战斗', '离队', '请离'].filter((text) => me.texts().includes(text));
/**
 * Looks only inside the list and keeps the order of its rows, so a comparison checks the order of
 * the teams too.
 */
const captains = (me: Session) => me.texts('teamListNode').filter((text) => text.startsWith('队长:'));
/**
 * Each row has the same words on its button, so the search starts from the row, which lies two
 * parents above the captain's label.
 */
const joinButton = (me: Session, captain: string) => me.find('加入', me.find(`队长:${captain}`).parent!.parent!);
const shownMap = (me: Session) => me.texts('mapNameLabel')[0];

test('a lone player invites somebody of the town, fights beside him and is back in the lobby', async () => {
  const { me, town } = await inLobby();
  const guest = addVisitor(me.player, 900, {}, '阿福');
  await me.wait(1);
  await me.tap('城里玩家');
  // The guest is listed already, but without a team of his own the player has nothing to invite
  // him to, so the button comes only after the founding.
  expect(me.findAll('邀请')).toEqual([]);
  await create(me);
  await me.tap('邀请');
  expect({ toasts: me.toasts, buttons: buttons(me) }).toEqual({
    toasts: ['已发送邀请给阿福'],
    buttons: ['开始战斗', '离队', '请离'],
  });
  // The refusal holds for one call: the first tap ends in the toast, and the second goes through.
  me.line.refuse('logic/friend/AddFriendData', GAME_CODE.FRIEND_LIST_FULL);
  await me.tap('加好友');
  expect(me.toasts.at(-1)).toBe('出了点岔子，稍后再试');
  await me.tap('加好友');
  await me.tap('sureBtn');
  expect({ addButtons: me.findAll('加好友').length, friendSigns: me.findAll('friendNode').length }).toEqual({
    addButtons: 0,
    friendSigns: 1,
  });

  // The answer to this call never arrives, yet the battle has to begin, and a call that is given
  // up later must not disturb it.
  me.line.lose('team/battle/EnterTeamBattle');
  await me.tap('开始战斗');
  await untilTeamIsReady(me, town);
  await me.tap('startBattleBtn');
  const { battle } = town.battleBaseScene!;
  // The guest's card on the battlefield is the proof that he fights too, and not just the player
  // alone.
  await me.until(() =>
    battle.lists.arrCardMiddleModelList.some(({ battleCardData }) => battleCardData?.uin === guest.uin),
  );
  // Nobody needs the answer any more.
  await me.wait(9);
  // A message about the lost answer would stand here as a second screen.
  expect(me.screens()).toEqual(['BattleForm']);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.findAll('endBattleBtn').length);
  await me.wait(3);
  await me.tap('endBattleBtn');
  // The button may be found while the loading scene still covers it, so both conditions are needed
  // before the lobby is read.
  await me.until(() => me.findAll('开始战斗').length && !me.screens().includes('LoadingScene'));
  // One battle with a team is over, hence 1 of 5.
  expect(me.texts()).toContain('每日前5次副本组队可以获得双倍掉落(1/5)');
  expect(captains(me)).toEqual(['队长:小灶王']);

  await me.tap('请离');
  // With the guest gone there is nobody left to send away, so that button goes too, while the
  // player stays captain.
  expect(buttons(me)).toEqual(['开始战斗', '离队']);
  expect(me.faults()).toEqual([]);
});

test('a member takes the team over when its captain drops, and can found another after leaving it', async () => {
  const { me, visitors } = await inLobby('甲', '乙', '丙');
  drop(visitors[0]!);
  await me.wait();
  expect(captains(me)).toEqual(['队长:乙', '队长:丙']);

  await me.tap(joinButton(me, '丙'));
  expect({ buttons: buttons(me), captain: battleServerData.getTeamData()!.captainName }).toEqual({
    buttons: ['离队'],
    captain: '丙',
  });
  // The player is the only member left, so he becomes captain: the start button appears, and his
  // own name replaces 丙 in the same row.
  drop(visitors[2]!);
  await me.wait();
  expect({ buttons: buttons(me), captains: captains(me) }).toEqual({
    buttons: ['开始战斗', '离队'],
    captains: ['队长:乙', '队长:小灶王'],
  });
  await me.tap('离队');
  expect({ buttons: buttons(me), captains: captains(me), faults: me.faults() }).toEqual({
    buttons: ['创建队伍'],
    captains: ['队长:乙'],
    faults: [],
  });
});

test('who is sent away while he looks at the town hears so, and who leaves by himself hears nothing', async () => {
  const { me, visitors } = await inLobby('甲');
  await me.tap('加入');
  await me.tap('离队');
  await me.wait(1);
  expect(me.toasts).toEqual([]);
  await me.tap('加入');
  // The window is closed first, so the news has to reach him outside the lobby.
  await me.tap('closeBtn');
  // The client has not asked for this leave, unlike the one by button above, and so he has to be
  // told.
  lobbyOf(me.player.world).leave(me.player, BATTLE_RESULT_TYPE.NONE);
  await me.wait();
  expect({ toasts: me.toasts, members: lobbyOf(me.player.world).teamOf(visitors[0]!)!.players.length }).toEqual({
    toasts: ['你被队长请出了队伍'],
    members: 1,
  });
});

test('teams that come and go move no row under the finger, and no tap joins the team that has moved up', async () => {
  // The string is spread into ten names of one character each, enough rows to scroll.
  const { me, visitors } = await inLobby(...'甲乙丙丁戊己庚辛壬癸');
  const list = me.find('teamListNode');
  press(list).moveBy(0, 150).moveBy(0, 150).release();
  await me.wait(1);
  const placeOf = (captain: string) => me.find(`队长:${captain}`).worldPosition.y;
  const place = placeOf('己');
  // The new team must not push the watched row away, though the list is scrolled.
  foundTeam(addVisitor(me.player, 900, {}, '新来的').player);
  await me.wait();
  expect(placeOf('己')).toBe(place);

  // The finger goes down on 己, at index 5, and then 戊, at index 4, drops out above it. The rows
  // below move up, so at the release 庚 lies where 己 lay. A release that looked only at the
  // position would join 庚.
  const finger = press(joinButton(me, '己'));
  drop(visitors[4]!);
  await me.wait();
  finger.release();
  await me.wait();
  expect({ place: placeOf('庚'), joinCalls: me.line.calls('team/battle/JoinTeam') }).toEqual({ place, joinCalls: [] });
});

// Under the second tab a visitor is listed only as a friend, so he has to be befriended first;
// under the first it is enough that he is in the town.
test.each([
  ['城里玩家', () => {}],
  ['好友', ({ uin }: Player) => logicClient.ApiAddFriendData(uin, FRIEND_TYPE.WHITE, 1)],
])('who leaves the town leaves a free place under "%s", and has it again when he is back', async (tab, meet) => {
  const { me, visitors } = await inLobby('甲', '乙', '丙');
  const [first, second] = visitors as [Player, Player];
  for (const visitor of visitors) await me.finish(meet(visitor));
  // 甲 is gone before the tab is opened, so the list starts with 乙 and 丙 and holds no place for
  // him.
  leaveTown(first);
  await create(me);
  await me.tap(tab);
  const list = me.find('inviteListNode');
  const guests = () => me.texts(list).filter((text) => '甲乙丙'.includes(text));
  const topButton = () => me.findAll('邀请', list)[0]!;
  const place = topButton().worldPosition;
  // The finger is on 乙 when he leaves. Neither its release nor a new press on the same point may
  // invite 丙, so 丙 must not move up into the gap.
  const finger = press(topButton());
  leaveTown(second);
  await me.wait(1);
  finger.release();
  press(place).release();
  await me.wait();
  const invited = me.line.calls('logic/game/InviteRoleJoinTeam');
  expect({ guests: guests(), invited }).toEqual({ guests: ['丙'], invited: [] });

  enterTown(first, roomRoleOf(first));
  await me.wait(1);
  // 甲 had no place in this list and comes to its end, whereas 乙 below returns to the gap that was
  // kept for him at the top.
  expect(guests()).toEqual(['丙', '甲']);
  enterTown(second, roomRoleOf(second));
  await me.wait(1);
  expect(guests()).toEqual(['乙', '丙', '甲']);

  leaveTown(second);
  await me.wait(1);
  // Going to another tab and back builds the list anew, without the gap of 乙, so the first button
  // lies at the old top again.
  await me.tap('公会');
  await me.tap(tab);
  expect({ guests: guests(), top: topButton().worldPosition, faults: me.faults() }).toEqual({
    guests: ['甲', '丙'],
    top: place,
    faults: [],
  });
});

test('while players come and go, the list of guests stays about as long as the town is full', async () => {
  const { me, visitors } = await inLobby(...'甲乙丙丁戊己庚辛壬癸');
  await me.tap('城里玩家');
  // Counts the data of the list and not its visible nodes, so free places and rows that are
  // scrolled away count as well.
  const rows = () => me.find('inviteListNode').getComponent(ScrollList)!.arrItemGridDatas.length;
  const before = rows();
  // Twenty leave and twenty come. Were no free place ever used again, the list would grow by 20;
  // up to 5 are allowed, since places freed a few seconds ago may still be kept for those who
  // left.
  for (let i = 0; i < 20; i++) {
    leaveTown(visitors.shift()!);
    visitors.push(addVisitor(me.player, 900).player);
    await me.wait(3);
  }
  expect(rows() - before).toBeLessThan(6);
});

test('a newcomer takes a place that has long been free, and a finger that taps on there has to see him first', async () => {
  const { me, visitors } = await inLobby('甲', '乙');
  await create(me);
  await me.tap('城里玩家');
  const list = me.find('inviteListNode');
  const button = me.findAll('inviteBtn', list)[0]!;
  leaveTown(visitors[0]!);
  // Long enough for the place of 甲 to be given away: 丙 then stands first, before 乙, and not at the
  // end.
  await me.wait(11);
  addVisitor(me.player, 900, {}, '丙');
  const invited = () => me.line.calls('logic/game/InviteRoleJoinTeam').length;
  await me.tapOn(button, 3);
  // Read between the two rounds of tapping: what is tapped right after the row has changed hands
  // invites nobody, and the later tap invites exactly once.
  const blindly = invited();
  await me.tapOn(button, 1);
  const guests = me.texts(list).filter((text) => '甲乙丙'.includes(text));
  expect({ guests, blindly, invited: invited(), faults: me.faults() }).toEqual({
    guests: ['丙', '乙'],
    blindly: 0,
    invited: 1,
    faults: [],
  });
});

test.each([
  [0, 'has noticed'],
  [12, 'has noticed'],
  [0, 'has not noticed'],
])(
  'after a cut line of %i s, which the server %s, the lobby has its teams again, and another can be founded',
  async (seconds, knowledge) => {
    const { me } = await inLobby('甲');
    // With this option the server still has the player in the team of 甲 after the cut, so the
    // client has to get out of it before he can found another.
    if (knowledge === 'has not noticed') me.player.world.options.keepsTeams = true;
    await me.tap('加入');
    me.line.cut(seconds);
    // Founded while the line is down, so the client cannot have heard of it and has to fetch the
    // list again.
    foundTeam(addVisitor(me.player, 900, {}, '新来的').player);
    // The 10 s beyond the cut leave time to connect again: a cut of 12 s is given 22.
    await me.wait(seconds + 10);
    expect({ buttons: buttons(me), captains: captains(me) }).toEqual({
      buttons: ['创建队伍'],
      captains: ['队长:甲', '队长:新来的'],
    });
    await create(me);
    expect(buttons(me)).toEqual(['开始战斗', '离队']);
  },
);

test('an open lobby leaves the team server alone during a maintenance', async () => {
  const { me } = await inLobby();
  // The spy still calls the real method and only counts. The line stays down for all of the 300 s,
  // so a client that tried at short intervals would soon pass 2 attempts.
  const connect = vi.spyOn(teamClient, 'start');
  me.line.cut(600);
  await me.wait(300);
  expect(connect.mock.calls.length).toBeLessThan(3);
});

test('who was not let in by the team server is let in when he opens the lobby again', async () => {
  const { me } = await inTown();
  me.line.refuse('team/EnterTeam', GAME_CODE.FAILED);
  // The first opening is refused, the second asks again and is let in, and the third finds him
  // entered and asks no more, which makes 2 calls.
  for (const _ of [1, 2]) {
    await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
    formMgr.closeFormPath(FormPath.TEAM_FORM);
  }
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
  expect(me.line.calls('team/EnterTeam')).toHaveLength(2);
});

test('who has joined a team before the answer to his entry came stays in it when he opens the lobby', async () => {
  const { me } = await inTown();
  // The answer to the entry is held back until he has joined. Coming late, it must not make the
  // client take his team for an old one and leave it.
  const release = me.line.delay('team/EnterTeam');
  await me.finish(teamClient.ApiJoinTeam(MAP));
  release();
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
  expect({ buttons: buttons(me), left: me.line.calls('team/battle/LeaveTeam') }).toEqual({
    buttons: ['开始战斗', '离队'],
    left: [],
  });
});

test('a lobby whose line breaks while it opens still lists the teams', async () => {
  const { me } = await inTown();
  foundTeam(addVisitor(me.player, 900, {}, '阿葱').player);
  me.line.delay('team/battle/GetTeamDataList');
  const opening = formMgr.openFormPath(FormPath.TEAM_FORM);
  // Waits until the question is on its way, so that the cut falls between it and its answer.
  await me.until(() => me.line.calls('team/battle/GetTeamDataList').length);
  me.line.cut(3);
  await me.finish(opening);
  await me.wait(15);
  // The client may recover by itself or ask first, and both are accepted; once confirmed, it must
  // not ask again.
  if (me.screens().includes('BaseTips')) await me.tap('确定');
  await me.wait(1);
  expect({ isAsked: me.screens().includes('BaseTips'), captains: captains(me) }).toEqual({
    isAsked: false,
    captains: ['队长:阿葱'],
  });
});

test('without the team server the lobby does not open', async () => {
  const me = await openAs('demo');
  me.line.turnAway(60);
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  expect(me.texts()).toContain('组队服务器连接失败');
  // The message stands alone: no half-opened lobby may lie behind it.
  expect(me.screens()).toEqual(['BaseTips']);
});

test('a task leads into a lobby where a team can be founded at once', async () => {
  const me = await openAs('demo');
  await me.finish(gotoTeam());
  await create(me);
  expect(buttons(me)).toEqual(['开始战斗', '离队']);
});

test('founding: too little vitality, a refusal, a double tap, and a lobby that is closed meanwhile', async () => {
  const { me } = await inLobby();
  // Also closes the dialog, so that the next step finds the lobby uncovered.
  const isTold = async (text: string) => {
    expect(me.texts()).toContainEqual(expect.stringContaining(text));
    await me.tap('sureBtn');
  };
  // 4 is just too little and 5, set further down, is just enough for the chosen stage.
  me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: 4 });
  await me.wait();
  await create(me);
  await isTold('通关体力不足');
  me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: 5 });
  me.line.refuse('team/battle/JoinTeam');
  await me.wait();
  // Both taps fall within the second before the founding, and together they may send only one
  // call.
  await Promise.all([me.tap('创建队伍'), create(me)]);
  await isTold('创建队伍失败');

  await me.tap('创建队伍');
  await me.tap('closeBtn');
  await me.wait(2);
  // Counts over the whole test: none with too little vitality, one for the double tap, which was
  // refused, and none for the lobby closed before its second had passed.
  expect(me.line.calls('team/battle/JoinTeam')).toHaveLength(1);
});

test("the picker offers what the player has reached, and a team's map changes only by the server's word", async () => {
  const { me } = await inLobby();
  await me.tap('selectChapterBtn');
  await me.tap('量米斗');
  // The tap on 量米斗 must not make it the chosen map, as he has not reached it.
  expect(shownMap(me)).toBe('米山脚下');
  await me.tap('茶点原野');
  await me.tap('方糖小贼');
  expect({ map: shownMap(me), selected: me.findAll('selectNode').length }).toEqual({ map: '方糖小贼', selected: 2 });
  await me.tap('closeBtn');

  await create(me);
  // The refused call leaves the old map on the screen, which shows that the client does not change
  // it in advance. The same tap then succeeds.
  me.line.refuse('team/battle/ChangeMap', GAME_CODE.TEAM_IS_GAME_PLAYING);
  await me.tap('下一关');
  expect({ map: shownMap(me), toasts: me.toasts }).toEqual({ map: '方糖小贼', toasts: ['队伍已经开打了 '] });
  await me.tap('下一关');
  expect({ map: shownMap(me), mapId: battleServerData.getTeamData()!.mapId }).toEqual({
    map: '伞下躲茶',
    mapId: 10303,
  });
});

// The last column tells whether the lobby goes on offering the friend's stage once the player has
// left that team.
test.each([
  ['a campaign stage that he has not unlocked', MAP_TYPE.BASE, 5, false],
  ['an elite stage that he has not unlocked', MAP_TYPE.ELITE, 5, false],
  ['an elite stage that he has unlocked', MAP_TYPE.ELITE, 1, true],
  ["a couple's trial", MAP_TYPE.COUPLE_COPY, CHAPTER_ID.NEWCOMER_HALL, true],
])("after a friend's team for %s, the lobby offers what the player can found", async (_, mapType, chapter, stays) => {
  const { me } = await inLobby('阿福');
  const own = shownMap(me);
  const map = analysesChapterConfig.getMapInfoByType(mapType, chapter).at(-1)!;
  // Perhaps he has asked the friend for it since he could not found that team himself.
  EventListener.emit(CHAPTER_FORM_EVENT.CLICK_CHAPTER_TEAM_ITEM, map);
  await me.tap('加入');
  // In a friend's team the map follows the server, even to a stage that the player could not
  // choose himself.
  lobbyOf(me.player.world).teamOf(me.player)!.changeMap(map.mapId);
  await me.wait();
  expect(shownMap(me)).toBe(map.mapName);
  await me.tap('离队');
  // For the campaign stage of chapter 5 this is the map from before the joining, for the elite
  // stage of chapter 1 the friend's.
  const offered = stays ? map.mapName : own;
  expect(shownMap(me)).toBe(offered);

  await me.tap('closeBtn');
  // Asking for the stage outright must not get round the rule: the result is the same as after
  // leaving the team.
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, mapType, map.chapterId, map.index));
  expect({ map: shownMap(me), faults: me.faults() }).toEqual({ map: offered, faults: [] });
});
