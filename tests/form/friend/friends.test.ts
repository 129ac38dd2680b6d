/*
 * These tests drive the friend form the way a player does, by taps and typed text, and then
 * compare three views: the texts on screen, the toasts and the sandbox server's own friend table.
 * Many of them first tell the line to refuse, lose or cut certain messages, so the same tap is
 * seen with a good, a bad and a missing answer. The small helpers open the form with a prepared
 * set of residents and run a row's action, and each test goes on from there.
 */
import { expect, test } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { friends } from '../../../sandbox/logic/friend';
import { roomRoleOf } from '../../../sandbox/logic/role';
import { enterTown, leaveTown } from '../../../sandbox/room/town';
import { formMgr } from '../../../src/core/formMgr';
import { roleServerData } from '../../../src/data/roleServerData';
import { FRIEND_TYPE, GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { errorLabel } from '../../../src/dialog/request';
import { device } from '../../../src/engine/headless';
import { logicClient } from '../../../src/net/LogicClient';
import type { Session } from '../../play/openAs';
import { amongResidents } from '../chat/fixture';

const DELETE = 'logic/friend/DeleteFriendData';
const open = (me: Session) => me.finish(formMgr.openFormPath(FormPath.FRIEND_FORM));
const listed = (me: Session) => me.texts('friendScrollViewNode');

async function opened(): Promise<Session> {
  const { me } = await amongResidents();
  await open(me);
  return me;
}

/**
 * The name is searched inside the scroll view, because the same name may stand elsewhere on
 * screen. The pause lets the row's actions appear before one of them is tapped.
 */
async function act(me: Session, name: string, action: string): Promise<void> {
  await me.tap(name, me.find('friendScrollViewNode'));
  await me.wait(0.6);
  await me.tap(action);
}

async function search(me: Session, text: string): Promise<void> {
  await me.type('searchRoleNameEditBox', text);
  await me.tap('searchFriendBtn');
}

test('a friend goes to the black list, and from there out of all lists', async () => {
  const me = await opened();
  expect(me.texts('countLabel')).toEqual(['在线好友 3/7']);
  await act(me, '糯米团', '拉入黑名单');
  expect(listed(me)).not.toContain('糯米团');
  // The list alone could hide a row without the server knowing, so the server's table is checked
  // as well.
  expect(friends(me.player)[90002]).toBe(FRIEND_TYPE.BLACK);
  await me.tap('黑名单');
  await act(me, '糯米团', '删除好友');
  expect(listed(me)).not.toContain('糯米团');
  expect(friends(me.player)[90002]).toBeUndefined();
  expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: ['设置成功', '删除成功'], faults: [] });
});

test('a refusal is no success, and after a lost reply the next tap finds out that it was one', async () => {
  const me = await opened();
  me.line.refuse('logic/friend/AddFriendData', GAME_CODE.FRIEND_LIST_FULL);
  await act(me, '糯米团', '拉入黑名单');
  me.line.refuse(DELETE, GAME_CODE.FRIEND_LIST_FULL);
  await act(me, '糯米团', '删除好友');
  expect(listed(me)).toContain('糯米团');
  // The server carries out this delete but its answer is dropped, so the client can't know yet
  // that it worked. The next delete meets a friendship that is already gone, and the row has to
  // leave the list all the same.
  me.line.lose(DELETE);
  await act(me, '糯米团', '删除好友');
  await me.wait(10);
  await act(me, '糯米团', '删除好友');
  expect(listed(me)).not.toContain('糯米团');
});

test('where nobody is both a friend and blocked, the friendship ends before the block', async () => {
  const me = await opened();
  // This answer to the first block makes the client end the friendship and then ask again. BLACK
  // at the end shows that the second request arrived.
  me.line.refuse('logic/friend/AddFriendData', GAME_CODE.FRIEND_RELATION_EXIST);
  await act(me, '糯米团', '拉入黑名单');
  await me.until(() => me.toasts.length);
  expect({ listed: listed(me).includes('糯米团'), toasts: me.toasts }).toEqual({ listed: false, toasts: ['设置成功'] });
  expect(friends(me.player)[90002]).toBe(FRIEND_TYPE.BLACK);
});

test('the actions outlast a double tap and any news, and a tap on another row only closes them', async () => {
  const me = await opened();
  // The spot is taken before the first tap, so the second one lands on the same place whatever
  // lies there by then.
  const place = me.find('铁锅炖大鹅').seenMiddle;
  await me.tap('铁锅炖大鹅');
  await me.tapAgain(place);
  // An award unrelated to friends makes the server send news while the actions are open.
  me.player.award([{ propID: PROPS.flour, propCount: 1 }]);
  await me.wait();
  expect(me.texts('friendOptNode')).toEqual(expect.arrayContaining(['铁锅炖大鹅', '80001', '暂无公会']));
  await me.tap('桂花小圆子');
  expect(me.findAll('friendOptNode')).toEqual([]);
});

test('a private chat is with the friend who was tapped last, if he is in the town', async () => {
  const me = await opened();
  // The second friend is not in the town, so the chat opens with nobody chosen instead of keeping
  // the partner from the first round.
  for (const [name, partner] of [
    ['糯米团', '糯米团'],
    ['铁锅炖大鹅', '未选择'],
  ] as const) {
    await open(me);
    await act(me, name, '玩家私聊');
    await me.until(() => me.screens().includes('ChatForm'));
    expect(me.texts('singleRoleUinLabel')).toEqual([partner]);
  }
});

test('the search takes numbers only, and whoever is added is listed at once', async () => {
  const me = await opened();
  await me.tap('查找');
  await me.until(() => me.findAll('searchFriendBtn').length);
  // None of these is a positive number, so the client has to stop them itself: the list of search
  // calls stays empty.
  for (const text of ['abc', '0', '-5']) await search(me, text);
  expect(me.line.calls('logic/role/SearchRoleData')).toEqual([]);
  me.line.lose('logic/role/SearchRoleData');
  await search(me, '77');
  await me.until(() => me.toasts.length);
  // Taking the toasts out empties the list, so the later comparison sees just those of the next
  // searches.
  expect(me.toasts.splice(0)).toEqual([errorLabel()]);
  await search(me, '77');
  await search(me, '80011');
  expect({ toasts: me.toasts, addButtons: me.findAll('addFriendBtn') }).toEqual({
    toasts: ['未找到该玩家'],
    addButtons: [],
  });
  await me.typeInto('searchRoleNameEditBox', '90003');
  // The keyboard's return key starts the search here, without a tap on the button.
  device().textEntry!.options.onReturn();
  // A phone's keyboard would cover what is found.
  expect(device().textEntry).toBeNull();
  await me.wait();
  // Both taps start before either is done, yet a single add request may go out.
  await Promise.all([me.tap('添加'), me.tap('添加')]);
  await me.until(() => me.texts().includes('添加好友成功'));
  expect(me.screens()).not.toContain('RoleInfoForm');
  expect(me.line.calls('logic/friend/AddFriendData')).toHaveLength(1);
  await me.tap('sureBtn');
  // The new friend is online, so both numbers grow by one: 3/7 becomes 4/8.
  expect({ addButtons: me.findAll('addFriendBtn'), onlineFriends: me.texts('countLabel') }).toEqual({
    addButtons: [],
    onlineFriends: ['在线好友 4/8'],
  });
  await me.tap('好友', me.find('baseMenuNode'));
  expect(listed(me)).toContain('卖糖阿婆');
});

test('whether somebody is a friend is known again after a lost reply, also on a line that was down', async () => {
  const { me } = await amongResidents();
  const known = () => [80001, 90003].map((uin) => roleServerData.getFriendDataByUin(uin)?.friendUin);
  expect(known()).toEqual([80001, undefined]);
  me.line.lose(DELETE);
  me.line.lose('logic/friend/AddFriendData');
  // The calls are not awaited, since their answers get lost and the line is cut soon after. Once
  // it is back, the client must have learned both results: 80001 is gone and 90003 is a friend.
  void logicClient.ApiDeleteFriendData(80001);
  void logicClient.ApiAddFriendData(90003, FRIEND_TYPE.WHITE, 1);
  await me.wait(1);
  me.line.cut(3);
  await me.wait(20);
  expect(known()).toEqual([undefined, 90003]);
});

test('an open list notices which friends come and go', async () => {
  const me = await opened();
  const friend = me.player.world.accounts.findPlayer(80001)!;
  // Pairs the count in the header with the number of rows marked online, so the two can't drift
  // apart unnoticed.
  const states = () => [...me.texts('countLabel'), listed(me).filter((text) => text === '在线').length];
  expect(states()).toEqual(['在线好友 3/7', 3]);
  // The friend enters on the server's side while the form stays open. Online goes from 3 to 4, and
  // the total of 7 stays.
  enterTown(friend, roomRoleOf(friend));
  await me.wait(1);
  expect(states()).toEqual(['在线好友 4/7', 4]);
  leaveTown(friend);
  await me.wait(1);
  expect(states()).toEqual(['在线好友 3/7', 3]);
});
