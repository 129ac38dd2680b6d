/*
 * Checks the list of town lines and the move from one line to another. `openLines` opens the list
 * with made-up lines, a tap on an entry sends the switch call, and the tests compare the names
 * seen in town, the place the sandbox keeps and the room data of the client. Delaying the call
 * shows that the move does not depend on the list staying open.
 */
import { expect, test } from 'vitest';
import { placeOf } from '../../../sandbox/room/town';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { refusalText } from '../../../src/dialog/request';
import type { Session } from '../../play/openAs';
import { addVisitor, inTown } from '../../town/fixture';

const SWITCH = 'room/SwitchChannel';
const linesFrom = (first: number, count: number) =>
  Array.from({ length: count }, (_, i) => ({ channelId: first + i, roleCount: 2 }));

async function openLines(me: Session, lines = linesFrom(1, 25)) {
  const { node } = (await me.finish(formMgr.openFormPath(FormPath.GAME_CHANNEL_FORM, lines)))!;
  return { node, shown: () => me.texts(node).filter((text) => text.startsWith('vuro')) };
}

test('another line has other players; the own line and a refused one change nothing', async () => {
  const { me, town } = await inTown();
  addVisitor(me.player, 500, { channelId: 1 }, '一线的');
  addVisitor(me.player, 500, { channelId: 2 }, '二线的');
  // The names of all three visitors in this test end in 线的, which tells them from other texts in
  // town.
  const neighbours = () => me.texts(town.node).filter((text) => text.endsWith('线的'));
  const { node } = await openLines(me);
  // Waits until a new player's name is seen below his figure.
  const settle = () => me.wait(1);
  await settle();
  await me.tap('vuro1线', node);
  // Tapping the line he is already on must not even send a call.
  expect(me.line.calls(SWITCH)).toEqual([]);
  // The list offers 25 lines, but the sandbox refuses the fourth. The refusal is shown as a toast,
  // the list stays open for another choice, and the old neighbours remain.
  await me.tap('vuro4线', node);
  expect({ lastToast: me.toasts.at(-1), neighbours: neighbours(), isListOpen: node.isValid }).toEqual({
    lastToast: refusalText(GAME_CODE.ROOM_SWITCH_CHANNEL_NOT_EXIST),
    neighbours: ['一线的'],
    isListOpen: true,
  });

  await me.tap('vuro2线', node);
  await settle();
  expect({ neighbours: neighbours(), isListOpen: node.isValid, line: placeOf(me.player).channelId }).toEqual({
    neighbours: ['二线的'],
    isListOpen: false,
    line: 2,
  });
  // Someone who arrives after the switch must be seen as well, so the town has to follow the new
  // line and not just show who was there on arrival.
  addVisitor(me.player, 200, { channelId: 2 }, '新上线的');
  await settle();
  expect({ neighbours: neighbours(), line: roleServerData.getRoomRoleData()!.channelId }).toEqual({
    neighbours: ['二线的', '新上线的'],
    line: 2,
  });
});

test('the player arrives on the new line even when he has closed the list meanwhile', async () => {
  const { me } = await inTown();
  const { node } = await openLines(me);
  const release = me.line.delay(SWITCH);
  await me.tap('vuro3线', node);
  await me.tap('closeBtn', node);
  // The answer is let through only now, when the list that asked for it has been closed.
  release();
  await me.wait();
  expect({ line: roleServerData.getRoomRoleData()!.channelId, faults: me.faults() }).toEqual({ line: 3, faults: [] });
});

test('areas count places in the list, and testers see the numbers', async () => {
  const { me } = await inTown();
  accountServerData.getCurrentGroup()!.white = 1;
  const { node, shown } = await openLines(me, linesFrom(7, 22));
  expect(me.texts(node)).toEqual(expect.arrayContaining(['在线人数:44:1', '1-10线', '11-20线', '21-30线']));
  expect(shown()).toEqual([]);
  await me.tap('21-30线');
  expect(shown()).toEqual(['vuro27线', 'vuro28线']);
});
