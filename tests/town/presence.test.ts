import { expect, test } from 'vitest';
import { changeLook } from '../../sandbox/room/town';
import { formMgr } from '../../src/core/formMgr';
import { roleServerData } from '../../src/data/roleServerData';
import { GAME_CODE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { roomClient } from '../../src/net/RoomClient';
import { addVisitor, inTown } from './fixture';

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

test.each<[what: string, listed: number[] | undefined]>([
  ['does not say', undefined],
  ['says that nobody is there', []],
])('a town that %s after a lost line lists only those who are there', async (_, arrRoomRoleUinList) => {
  const { me } = await inTown();
  const [gone, here] = [addVisitor(me.player, 900), addVisitor(me.player, 900, { channelId: 2 })];
  await me.wait(0.5);
  me.line.cut();
  gone.leave();
  me.line.reply('room/EnterRoom', { code: GAME_CODE.SUCCESS, arrRoomRoleUinList });
  await me.wait(8);
  const isListed = ({ uin }: { uin: number }) => roleServerData.getRoomRoleDataByUin(uin) !== undefined;
  expect({ gone: isListed(gone), here: isListed(here) }).toEqual({ gone: false, here: true });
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
