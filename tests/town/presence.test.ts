import { afterEach, expect, test, vi } from 'vitest';
import { TOWN_HOUSES } from '../../content/tables/town';
import { friends } from '../../sandbox/logic/friend';
import { roomRoleOf } from '../../sandbox/logic/role';
import { changeLook, isInTown, leaveTown, placeOf } from '../../sandbox/room/town';
import { handlers } from '../../sandbox/serve';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { guildServerData } from '../../src/data/guildServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { FRIEND_TYPE, GAME_CODE } from '../../src/define';
import { FormPath, ROOM_EVENT } from '../../src/define/client';
import { holdKey } from '../../src/engine/headless';
import { enterTown } from '../../src/gallery/enterTown';
import { setNetEnvironment } from '../../src/net/environment';
import { logicClient } from '../../src/net/LogicClient';
import { roomClient } from '../../src/net/RoomClient';
import type { Res } from '../../src/protocols';
import { openAs, reload } from '../play/openAs';
import { addVisitor, inTown } from './fixture';

afterEach(() => vi.restoreAllMocks());

test('after a lost line, the street and the lists know who has left, who has come and who has changed', async () => {
  const { me, town } = await inTown();
  const gone = addVisitor(me.player, 900, { level: 6 }, '走了的');
  const here = addVisitor(me.player, 900, { level: 7 }, '留下的');
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
  await me.tap('城里玩家');
  me.line.cut();
  gone.leave();
  changeLook(here.player, { level: 8 });
  const fresh = addVisitor(me.player, 900, { level: 9 }, '新来的');
  await me.wait(8);
  const levelOf = ({ uin }: { uin: number }) => town.townSceneView!.getPlayerView(uin)?.roomRoleData?.level;
  expect({ street: [gone, here, fresh].map(levelOf), list: me.texts('inviteListNode') }).toEqual({
    street: [undefined, 8, 9],
    list: ['留下的', 'Lv.8', '新来的', 'Lv.9'],
  });
});

test('a player who comes back with another name reads it under his own feet', async () => {
  const { me, town } = await inTown();
  EventListener.emit(ROOM_EVENT.NOTIFY_ENTER_ROOM, { ...roleServerData.getRoomRoleData()!, name: '新名字' });
  expect(town.townSceneView!.getPlayerView(me.player.uin)!.plate.roleNameLabel.text).toBe('新名字');
});

test.each([
  ['a moment', 0, 90],
  ['five minutes', 5 * 60, 90],
  ['a quarter of an hour', 15 * 60, 9 * 60],
])('a player whom the server has forgotten %s after his return is in the town again', async (_, later, within) => {
  const { me, town } = await inTown();
  // The client that reminds its servers earliest.
  setNetEnvironment({ turn: 0 });
  const other = addVisitor(me.player, 900);
  me.line.cut();
  await me.wait(8 + later);
  // Only now the server notices that his connection of before has ended.
  leaveTown(me.player);
  await me.wait(within);
  other.walkTo(940);
  await me.wait(1);
  expect([isInTown(me.player), town.stateSystem.getEntityStateDataByUin(other.uin)?.positionX]).toEqual([true, 940]);
});

test('a player whom the server has forgotten after he has lost his line and logged in again is told of his gains', async () => {
  let { me } = await inTown();
  me.line.cut();
  await me.wait(1);
  me = await reload(me, 'demo', local.jsonData);
  delete me.player.connections.logic;
  await me.wait(95);
  expect(me.player.connections.logic).toBeDefined();
});

test('a player stays in the town where a bind is the beginning of a new entry, and the records of all are kept', async () => {
  const { me } = await inTown();
  const record = { code: GAME_CODE.SUCCESS, roomRoleData: roomRoleOf(me.player) };
  vi.spyOn(handlers.get('room/GetRoomRoleDataByUin')!, 'run').mockImplementation(() => record);
  vi.spyOn(handlers.get('room/RoomBind')!, 'run').mockImplementation(() => {
    leaveTown(me.player);
    return GAME_CODE.SUCCESS;
  });
  await me.wait(95);
  expect(isInTown(me.player)).toBe(true);
});

test('a player whom the chat has forgotten after his return enters it again', async () => {
  const { me } = await inTown();
  me.line.cut();
  await me.wait(8);
  delete me.player.connections.comm;
  me.line.reply('comm/CommBind', { code: GAME_CODE.ROOM_SESSION_NOT_EXIST });
  await me.wait(90);
  expect(me.player.connections.comm).toBeDefined();
});

test('who leaves while the server is asked for his record is not listed by the late answer', async () => {
  const { me } = await inTown();
  const { uin, leave } = addVisitor(me.player, 900);
  await me.wait(0.5);
  const release = me.line.delay('room/GetRoomRoleDataByUin');
  const asked = roomClient.ApiGetRoomRoleDataByUin(uin);
  await me.wait();
  leave();
  await me.wait();
  release();
  await asked;
  expect(roleServerData.getRoomRoleDataByUin(uin)).toBeUndefined();
});

test('friends on other lines can be invited where the server tells only of those on one’s own line', async () => {
  const me = await openAs('demo');
  const addFriend = (name: string) => {
    const { uin } = addVisitor(me.player, 900, { channelId: 2 }, name);
    friends(me.player)[uin] = FRIEND_TYPE.WHITE;
  };
  const invitable = async () => {
    await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
    await me.wait(1.5);
    await me.tap('好友', me.find('TeamForm'));
    return me.texts('inviteListNode');
  };
  addFriend('早来的');
  const entry = handlers.get('room/EnterRoom')!;
  const enter = entry.run.bind(entry);
  vi.spyOn(entry, 'run').mockImplementation((...call) => {
    const reply = enter(...call) as Res<'room/EnterRoom'>;
    return { ...reply, arrRoomRoleUinList: [me.player.uin] };
  });
  await me.finish(enterTown());
  me.line.tamper('down', 'room/notify/NotifyEnterRoom', () => null);
  addFriend('晚来的');
  // Whoever opens the list of friends asks for it.
  await me.finish(logicClient.ApiGetFriendDataList(me.player.uin));
  expect(await invitable()).toEqual(expect.arrayContaining(['早来的', '晚来的']));
});

test('who writes to his guild reaches members on other lines, of whom some servers tell nothing', async () => {
  const { me } = await inTown();
  me.line.tamper('down', 'room/notify/NotifyEnterRoom', () => null);
  const { uin: roleUin } = addVisitor(me.player, 900, { channelId: 2 });
  guildServerData.updateGuildMember({ ...guildServerData.getGuildMemberList()[0]!, roleUin }, 1);
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, 1));
  await me.wait(1.5);
  await me.type('inputText', '开会了');
  await me.tap('sendBtn');
  const [line] = me.line.calls('comm/chat/SendChat');
  expect(Object.values(line!.messageData.dictSendUin!).flat()).toContain(roleUin);
});

test('who changes lines and hears no answer stands on the line where the server has him', async () => {
  const { me, town } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.GAME_CHANNEL_FORM, town.line.arrChannelRoleCountList));
  me.line.lose('room/SwitchChannel');
  await me.tap('vuro2线', me.find('GameChannelForm'));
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
  await me.wait(5);
  await goTo('vuro3线');
  release();
  await me.wait(1);
  const sees = (uin = 0) => town.townSceneView!.getPlayerView(uin) !== null;
  expect({ line: roleServerData.getRoomRoleData()!.channelId, before: sees(before), here: sees(here) }).toEqual({
    line: placeOf(me.player).channelId,
    before: false,
    here: true,
  });
});

test('who has lost his line for a moment is back at his place, on the line that he has chosen', async () => {
  const { me, town } = await inTown();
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
  expect(positionX).toBeGreaterThan(TOWN_HOUSES.gate.x);
  await me.finish(roomClient.ApiSwitchChannel(2));
  me.line.cut();
  await me.wait(8);
  expect(where()).toMatchObject({ sees: positionX, positionX, line: 2, channelId: 2 });
});
