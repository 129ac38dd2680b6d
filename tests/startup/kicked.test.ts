/** Another device can log in at any moment, also while this one is on its way into the town. */
import { afterEach, expect, it, vi } from 'vitest';
import { handlers } from '../../sandbox/serve';
import { GAME_CODE } from '../../src/define';
import { LOGGED_OUT } from '../../src/scene/town/closingTime';
import { amiss, message, pressStart, startPage } from '../net/wholeGame';
import type { Moment } from '../play/faults';

// The ban test replaces the sandbox's own login handler, which must work again for whatever runs
// next.
afterEach(() => vi.restoreAllMocks());

/**
 * 'down' is a frame from the server to the page, 'up' one from the page to the server. Together
 * they cover the login from its entry to the chat.
 */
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
  // The kick is pushed while the chosen frame passes, and the frame itself still arrives, so the
  // login goes on under the message.
  me.line.tamper(way, route, (frame) => {
    me.player.push('logic/notify/NotifyKickAccount', {});
    return frame;
  });
  await pressStart(me);
  // A fixed wait, not one for the message, gives the interrupted login time to open further
  // screens, which the exact list below would reveal.
  await me.wait(30);
  expect({ told: message(me), screens: me.screens() }).toEqual({
    told: LOGGED_OUT,
    screens: ['WelcomeForm', 'BaseTips'],
  });
  await me.tap('sureBtn');
  await pressStart(me);
  await me.until(() => !amiss(me).length);
  expect(me.faults()).toEqual([]);
});

it('whoever is thrown out for a ban reads so, and nothing of another device', async () => {
  const me = await startPage();
  await pressStart(me);
  await me.until(() => !amiss(me).length);
  // The ban comes after the first login has succeeded, because it would refuse that one too. It is
  // met when the account is checked again after the kick.
  vi.spyOn(handlers.get('hall/auth/AccountAuth')!, 'run').mockReturnValue(GAME_CODE.ACCOUNT_BANNED);
  me.player.push('logic/notify/NotifyKickAccount', {});
  await me.until(() => me.screens().includes('WelcomeForm'));
  await me.wait(1);
  expect(message(me)).toBe('账号已被封停 ');
});
