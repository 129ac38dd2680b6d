/*
 * Here the friend form talks to a server that keeps friendship and block apart: a friend has to be
 * deleted before he can be blocked. That turns one tap into a chain of requests, and the tests
 * interrupt it at different points by delaying, refusing or dropping a message. Each time the
 * server's record and the visible list have to agree afterwards.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { FRIEND_TYPE, GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import type { Manner } from '../../play/manners';
import { openAs, type Session } from '../../play/openAs';
import { OtherServer } from '../guild/otherServer';

const ADD = 'logic/friend/AddFriendData';
const [NEIGHBOUR, COUSIN] = [31001, 31002];

/**
 * The other server is built in the prepare callback, so both friendships exist before the session
 * opens. typeOf looks into server.friends at each call and gives undefined for somebody who is not
 * in it.
 */
async function arrive(manner: Manner = 'usual') {
  let server!: OtherServer;
  const me = await openAs('demo2', (player) => {
    server = new OtherServer(player);
    for (const uin of [NEIGHBOUR, COUSIN]) server.befriend(uin);
  });
  // This server has manners of its own.
  me.line.manner = manner;
  await me.finish(formMgr.openFormPath(FormPath.FRIEND_FORM));
  return { me, server, typeOf: (uin: number) => server.friends.find(({ friendUin }) => friendUin === uin)?.friendType };
}

/**
 * Filtering the two known numbers gives a fixed order, whatever the order of the rows on screen.
 */
const listed = (me: Session) =>
  [NEIGHBOUR, COUSIN].filter((uin) => me.texts('friendScrollViewNode').includes(`ID:${uin}`));

async function act(me: Session, action: string): Promise<void> {
  await me.tap('老友1', me.find('friendScrollViewNode'));
  await me.wait(0.6);
  await me.tap(action);
  await me.wait(0.5);
}

test.each([
  ['at once', 'usual'],
  ['late', 'lateReplies'],
] as const)('where a friendship has to end before a block, as its server tells %s, it ends', async (_, manner) => {
  const { me, typeOf } = await arrive(manner);
  await act(me, '拉入黑名单');
  // With late replies the toast comes after the pauses in act, so the test waits for it before it
  // compares.
  await me.until(() => me.toasts.length);
  expect({ onServer: typeOf(NEIGHBOUR), friends: listed(me), toasts: me.toasts }).toEqual({
    onServer: FRIEND_TYPE.BLACK,
    friends: [COUSIN],
    toasts: ['设置成功'],
  });
  await me.tap('黑名单');
  expect(listed(me)).toEqual([NEIGHBOUR]);
});

test('a friend who can not be put on the black list after all stays a friend', async () => {
  const { me, typeOf } = await arrive();
  // The server refuses the second attempt: the first one only tells that he is a friend.
  me.line.reply(ADD, { code: GAME_CODE.FRIEND_RELATION_EXIST });
  // Holding the delete leaves time to prepare the answer to the second block. Without the delay
  // that block could be through before the refusal is set.
  const fullAfter = me.line.delay('logic/friend/DeleteFriendData');
  await act(me, '拉入黑名单');
  me.line.refuse(ADD, GAME_CODE.FRIEND_LIST_FULL);
  fullAfter();
  await me.wait(1);
  // The friendship was ended for the sake of the block, so after the refusal it has to be there
  // again, on the server and in the list.
  expect({ onServer: typeOf(NEIGHBOUR), friends: listed(me), toasts: me.toasts }).toEqual({
    onServer: FRIEND_TYPE.WHITE,
    friends: [NEIGHBOUR, COUSIN],
    toasts: ['好友满了 '],
  });
});

test('a friend whose block gets lost on its way stays a friend', async () => {
  const { me, typeOf } = await arrive();
  const parted = me.line.delay('logic/friend/DeleteFriendData');
  await act(me, '拉入黑名单');
  // Returning null drops the block on its way up, so the server does not see it and no answer
  // comes. The long wait gives the client time to give up and restore the friendship.
  me.line.tamper('up', ADD, () => null);
  parted();
  await me.wait(15);
  expect({ onServer: typeOf(NEIGHBOUR), friends: listed(me) }).toEqual({
    onServer: FRIEND_TYPE.WHITE,
    friends: [NEIGHBOUR, COUSIN],
  });
});

test('who has ended the friendship himself leaves the list', async () => {
  const { me, server } = await arrive();
  // The server's list changes without a word to the client, so the row is still shown until the
  // delete is tried.
  server.friends = server.friends.filter(({ friendUin }) => friendUin !== NEIGHBOUR);
  expect(listed(me)).toEqual([NEIGHBOUR, COUSIN]);
  await act(me, '删除好友');
  expect(listed(me)).toEqual([COUSIN]);

  // Now the server has no friends left. Opening the form anew has to fetch that empty list and
  // show it without a fault.
  server.friends = [];
  formMgr.closeFormPath(FormPath.FRIEND_FORM);
  await me.finish(formMgr.openFormPath(FormPath.FRIEND_FORM));
  await me.wait();
  expect({ friends: listed(me), faults: me.faults() }).toEqual({ friends: [], faults: [] });
});
