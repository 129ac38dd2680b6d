/** Another device can log in at any moment, also while this one is on its way into the town. */
import { expect, it } from 'vitest';
import { amiss, message, pressStart, startPage } from '../net/wholeGame';
import type { Moment } from '../play/faults';

const MOMENTS: Moment[] = [
  ['down', 'logic/EntryLogic'],
  ['down', 'logic/LogicBind'],
  ['down', 'logic/role/LoadRoleGameData'],
  ['down', 'logic/notify/NotifyCardDataList'],
  ['down', 'logic/notify/LoadRoleComplete'],
  ['up', 'logic/map/GetMapDataByUin'],
  ['up', 'logic/role/GetRoomRoleDataByUin'],
  ['up', 'hall/config/GetGameConfigUniqueIdList'],
  ['up', 'room/EnterRoom'],
  ['down', 'room/EnterRoom'],
  ['up', 'comm/EntryComm'],
];

it.each(MOMENTS)('whoever is logged out at "%s %s" is told, and gets in again', async (way, route) => {
  const me = await startPage();
  me.line.tamper(way, route, (frame) => {
    me.player.push('logic/notify/NotifyKickAccount', {});
    return frame;
  });
  await pressStart(me);
  await me.wait(30);
  expect({ told: message(me), screens: me.screens() }).toEqual({
    told: '您的账号在其他设备登录，请重新进入游戏',
    screens: ['WelcomeForm', 'BaseTips'],
  });
  await me.tap('sureBtn');
  await pressStart(me);
  await me.until(() => !amiss(me).length);
  expect(me.faults()).toEqual([]);
});
