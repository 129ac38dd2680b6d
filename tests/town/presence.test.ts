/*
 * Checks that the street, the lists and the player's own record agree with the server after the
 * connection or an answer was lost. The tests let the server change something that the client
 * can't hear of, by cutting the line or by losing or holding back an answer. Visitors placed on a
 * certain line then show where the client believes it is: it draws their figures only if it has
 * the right line.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { TOWN_HOUSES } from '../../content/tables/town';
import { placeOf } from '../../sandbox/room/town';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { roleServerData } from '../../src/data/roleServerData';
import { FormPath, ROOM_EVENT } from '../../src/define/client';
import { holdKey } from '../../src/engine/headless';
import { roomClient } from '../../src/net/RoomClient';
import { addVisitor, inTown } from './fixture';

afterEach(() => vi.restoreAllMocks());

test('after a lost line, the street and the lists know who has left and who has come', async () => {
  const { me, town } = await inTown();
  const gone = addVisitor(me.player, 900, { level: 6 }, '走了的');
  const here = addVisitor(me.player, 900, { level: 7 }, '留下的');
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
  // The list is open before the line breaks, so it has to be brought up to date while it is on the
  // screen.
  await me.tap('城里玩家');
  me.line.cut();
  // While the line is cut, no notice of this departure or of the arrival below can reach the
  // client. It has to find out both when it is back.
  gone.leave();
  const fresh = addVisitor(me.player, 900, { level: 9 }, '新来的');
  await me.wait(8);
  const levelOf = ({ uin }: { uin: number }) => town.townSceneView!.getPlayerView(uin)?.roomRoleData?.level;
  expect({ street: [gone, here, fresh].map(levelOf), list: me.texts('inviteListNode') }).toEqual({
    street: [undefined, 7, 9],
    list: ['留下的', 'Lv.7', '新来的', 'Lv.9'],
  });
});

test('after a lost line that ends on another one, who walks there is seen where he is', async () => {
  const { me, town } = await inTown();
  me.line.lose('room/SwitchChannel');
  // Not awaited, because the answer is lost.
  void roomClient.ApiSwitchChannel(2);
  await me.line.drain();
  me.line.cut();
  const { uin, walkTo } = addVisitor(me.player, 900, { channelId: 2 });
  // Answers about his own record are held back until this function is called, so that the visitor
  // moves in the time between.
  const tellOwnRecord = me.line.delay('room/GetRoomRoleDataByUin');
  await me.until(() => roleServerData.getRoomRoleDataByUin(uin));
  // He walks on while the client still waits for its own record. What it learned of him at 900
  // must not overwrite 1100 later.
  walkTo(1100);
  await me.wait(0.5);
  tellOwnRecord();
  await me.wait(0.5);
  expect(town.townSceneView!.getPlayerView(uin)?.node.x).toBe(1100);
});

test('a player who comes back with another name reads it under his own feet', async () => {
  const { me, town } = await inTown();
  EventListener.emit(ROOM_EVENT.NOTIFY_ENTER_ROOM, { ...roleServerData.getRoomRoleData()!, name: '新名字' });
  expect(town.townSceneView!.getPlayerView(me.player.uin)!.plate.roleNameLabel.text).toBe('新名字');
});

test('who changes lines and hears no answer stands on the line where the server has him', async () => {
  const { me, town } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.GAME_CHANNEL_FORM, town.line.arrChannelRoleCountList));
  me.line.lose('room/SwitchChannel');
  await me.tap('vuro2线', me.find('GameChannelForm'));
  // Longer than the client waits for the answer, so by now it has given up and must have asked
  // where it stands.
  await me.wait(6);
  const { uin } = addVisitor(me.player, 900, { channelId: 2 });
  await me.wait(0.5);
  expect(town.townSceneView!.getPlayerView(uin)).not.toBeNull();
});

test('who has gone on to another line stays there when a late answer tells of the one before', async () => {
  const { me, town } = await inTown();
  const [before, here] = [2, 3].map((channelId) => addVisitor(me.player, 900, { channelId }).uin);
  const goTo = async (line: string) => {
    await me.finish(formMgr.openFormPath(FormPath.GAME_CHANNEL_FORM, town.line.arrChannelRoleCountList));
    await me.tap(line, me.find('GameChannelForm'));
  };
  const release = me.line.delay('room/SwitchChannel');
  await goTo('vuro2线');
  // The client gives up on the first change in this time, which makes a second choice possible
  // while the first answer is still held back.
  await me.wait(5);
  await goTo('vuro3线');
  release();
  await me.wait(1);
  const sees = (uin = 0) => town.townSceneView!.getPlayerView(uin) !== null;
  // The line is compared with the server's own record, not with a fixed 3, since agreement between
  // the two is what counts.
  expect({ line: roleServerData.getRoomRoleData()!.channelId, before: sees(before), here: sees(here) }).toEqual({
    line: placeOf(me.player).channelId,
    before: false,
    here: true,
  });
});

test('who has lost his line for a moment is back at his place, on the line that he has chosen', async () => {
  const { me, town } = await inTown();
  // Puts the client's view beside the server's: sees and line come from the client, while
  // positionX and channelId are spread from the server's place.
  const where = () => ({
    sees: town.ownState!.positionX,
    line: roleServerData.getRoomRoleData()!.channelId,
    ...placeOf(me.player),
  });
  const release = holdKey('D');
  await me.wait(1);
  release();
  await me.wait(0.5);
  const { positionX } = placeOf(me.player);
  // Makes sure that he has really walked past the gate. Without this, a client that puts him back
  // there could go unnoticed.
  expect(positionX).toBeGreaterThan(TOWN_HOUSES.gate.x);
  await me.finish(roomClient.ApiSwitchChannel(2));
  me.line.cut();
  await me.wait(8);
  expect(where()).toMatchObject({ sees: positionX, positionX, line: 2, channelId: 2 });
});
