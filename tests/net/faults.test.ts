/** After any fault of the connection, the game either recovers, or tells the player and offers a way to go on. */
import { describe, expect, it, vi } from 'vitest';
import { grantPrivilege } from '../../sandbox/logic/item';
import type { Player } from '../../sandbox/Player';
import { hashToken } from '../../sandbox/secrets';
import { handlers } from '../../sandbox/serve';
import { World } from '../../sandbox/World';
import { formMgr } from '../../src/core/formMgr';
import { HOUR } from '../../src/core/timeUtil';
import { accountServerData } from '../../src/data/accountServerData';
import { GAME_CODE, ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { commClient } from '../../src/net/CommClient';
import { http } from '../../src/net/HttpUtil';
import { logicClient } from '../../src/net/LogicClient';
import { roomClient } from '../../src/net/RoomClient';
import { LOGGED_OUT } from '../../src/scene/town/closingTime';
import { CALM_AFTER, casesOf, type Moment, suffer } from '../play/faults';
import type { Session } from '../play/openAs';
import { amiss, message, pressStart, startPage } from './wholeGame';

/**
 * The tests compare this text with toBe, so it must match the client's notice character for
 * character.
 */
const LOG_IN_AGAIN = '检测到游戏网络不稳定，请重新登录游戏';

/** Moments of the login. After a fault here, the player may be asked to try again. */
const ON_THE_WAY_IN: Moment[] = [
  ['up', 'hall/auth/KickAccount'],
  ['up', 'logic/EntryLogic'],
  ['down', 'logic/EntryLogic'],
  ['down', 'logic/LogicBind'],
  ['down', 'logic/role/LoadRoleGameData'],
  ['down', 'logic/notify/NotifyRoleBaseData'],
  ['down', 'logic/notify/NotifyCardDataList'],
  ['down', 'logic/notify/LoadRoleComplete'],
  ['up', 'logic/map/GetMapDataByUin'],
  ['down', 'logic/game/GetSetupData'],
  ['down', 'logic/friend/GetFriendDataList'],
  ['up', 'logic/game/GetSelectCardUidList'],
  ['down', 'logic/role/GetRoomRoleDataByUin'],
  ['up', 'room/EnterRoom'],
  ['down', 'room/EnterRoom'],
  ['down', 'room/GetRoomRoleDataByUin'],
  ['up', 'comm/EntryComm'],
  ['down', 'comm/EntryComm'],
];
/**
 * Messages that the server sends down by itself while the player is in town. The four changes in
 * trade are there to cause them, so a new row here needs a matching change there.
 */
const IN_THE_TOWN: Moment[] = [
  ['down', 'logic/notify/NotifyUpdateBaseValue'],
  ['down', 'logic/notify/NotifyUpdateCardDataList'],
  ['down', 'logic/notify/NotifyUpdatePropDataList'],
  ['down', 'logic/notify/NotifyRolePrivilegeData'],
];
/**
 * A reconnect binds the existing sessions with LogicBind, RoomBind and CommBind instead of the
 * Entry calls of the login. Unlike on the way in, no notice is accepted here: the test taps
 * nothing and expects that nothing is amiss.
 */
const ON_THE_WAY_BACK: Moment[] = [
  ['up', 'logic/LogicBind'],
  ['down', 'logic/LogicBind'],
  ['down', 'logic/notify/NotifyCardDataList'],
  ['up', 'room/RoomBind'],
  ['up', 'room/EnterRoom'],
  ['down', 'room/EnterRoom'],
  ['up', 'comm/CommBind'],
];

/**
 * Waits until amiss reports nothing, so that whatever goes wrong later comes from the test's own
 * fault and not from a login that was still under way.
 */
async function inTheTown(): Promise<Session> {
  const me = await startPage();
  await pressStart(me);
  await me.until(() => !amiss(me).length);
  return me;
}

/** Changes the player's coins, cards, props and privileges on the server. Any card and any prop will do. */
function trade(player: Player): void {
  // The first card only lends its cardId to a new one, while the card removed below is the last
  // key of the map.
  const [card] = player.cards.values();
  const [prop] = player.props;
  player.changeValues({ [ROLE_BASE_ID.COIN]: -77 });
  player.updateCards([player.newCard(card!.cardId)], [[...player.cards.keys()].at(-1)!]);
  // The entry is spread into its id and its count, so the whole stack of the first prop goes.
  player.takeProp(...prop!);
  grantPrivilege(player, { privilegeType: ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE, privilegeTime: HOUR, value: 200 });
}

// Two outcomes pass. Without a notice, the login must have healed by itself. With one, tapping its
// button must either restart the app or lead back to a start button that works at the second try.
it.each(casesOf(ON_THE_WAY_IN))('on the way in: $fault at $route, $way', async (one) => {
  const me = await startPage();
  // The number is copied before the fault, so that a restart during the test shows as a higher
  // value in a fresh device() call.
  const { restarts } = device();
  await suffer(me, one, () => pressStart(me));
  if (message(me)) {
    await me.tap('sureBtn');
    // A restart is a valid way to go on and ends the case, because the page that the remaining
    // steps would use has been left.
    if (device().restarts > restarts) return;
    await pressStart(me);
    await me.until(() => !amiss(me).length, 5);
  }
  expect(amiss(me)).toEqual([]);
});

it.each(casesOf(IN_THE_TOWN))('in the town: $fault at $route', async (one) => {
  const me = await inTheTown();
  // The changes are made inside suffer's callback, so the messages that they cause are the ones
  // that meet the fault.
  await suffer(me, one, () => trade(me.player));
  expect(amiss(me)).toEqual([]);
});

it.each(casesOf(ON_THE_WAY_BACK))('on the way back: $fault at $route, $way', async (one) => {
  const me = await inTheTown();
  await suffer(me, one, () => {
    // The line is cut before the trade, so the changes happen while the client cannot hear of
    // them, and it has to learn them on its way back.
    me.line.cut();
    trade(me.player);
  });
  expect(amiss(me)).toEqual([]);
});

describe('a line that comes back', () => {
  it('to a server that has forgotten the player asks him to log in again', async () => {
    const me = await inTheTown();
    me.line.cut(5);
    // The new world holds none of the old sessions. It takes over the device's clock, so that both
    // sides still agree on the time.
    me.line.world = new World({ clock: device().clock });
    await me.wait(CALM_AFTER);
    expect(message(me)).toBe(LOG_IN_AGAIN);
    const { restarts } = device();
    await me.tap('sureBtn');
    // Exactly one more restart: a tap that restarted twice would fail as well.
    expect(device().restarts).toBe(restarts + 1);
  });

  it('after another device has entered is sent away', async () => {
    const me = await inTheTown();
    me.line.cut(5);
    // The stored hash now belongs to another token, so the one that this client still holds no
    // longer matches when it comes back.
    me.player.world.accounts.find('demo')!.entryHash = hashToken('of the other device');
    await me.wait(CALM_AFTER);
    expect(message(me)).toBe(LOGGED_OUT);
    // The check is made on the server's side: no line of this player may be left open there.
    expect(me.player.connections).toEqual({});
  });

  // Runs once with a cut of 0 s and once with 5 s, because an immediate reconnect and a delayed
  // one must both stay away from the other lines.
  it.each([0, 5])('after another device has entered leaves town, chat and teams to it, %i s later', async (seconds) => {
    const me = await inTheTown();
    // The team form is opened first so that there is a team line to lose; without it the two team
    // routes would prove nothing.
    await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
    const routes = ['room/RoomBind', 'room/EnterRoom', 'comm/CommBind', 'team/TeamBind', 'team/EnterTeam'] as const;
    // Counts the calls per route. Equal lists before and after mean that not a single bind or
    // enter was even tried, which is stricter than checking that none succeeded.
    const calls = () => routes.map((route) => me.line.calls(route).length);
    const before = calls();
    me.line.cut(seconds);
    me.player.world.accounts.find('demo')!.entryHash = hashToken('of the other device');
    await me.wait(CALM_AFTER);
    expect(calls()).toEqual(before);
  });

  it('for the chat alone leaves the overlay up', async () => {
    const me = await inTheTown();
    me.line.cut(6);
    await me.wait(7);
    // The chat is connected by hand 1 s after the 6 s cut has ended, while the logic line is still
    // down. Its success must not take away the overlay that stands for the logic line.
    await me.finish(commClient.connServer());
    expect({ logicConnected: logicClient.connected, screens: me.screens() }).toEqual({
      logicConnected: false,
      screens: expect.arrayContaining(['ReconnectForm']),
    });
  });

  it.each([
    ['the player taps the cover', (me: Session) => me.tap('coverNode')],
    ['the device finds its network again', () => device().input.online()],
  ])('after 6 s leaves the player free soon after %s', async (_, act) => {
    const me = await inTheTown();
    me.line.cut(6);
    await me.wait(7);
    // Makes sure that the player is still held up after 7 s. Otherwise the end of the test could
    // pass without the tap or the network event having done anything.
    expect(amiss(me)).toContain('free view');
    await act(me);
    await me.wait(3);
    expect(amiss(me)).toEqual([]);
  });

  it('enters the town again after a refusal', async () => {
    const me = await inTheTown();
    // The refusal is set up before the cut, so that it meets the re-entry and not the login, which
    // is already over.
    me.line.refuse('room/EnterRoom', GAME_CODE.AUTH_CHECK_TOKEN_ERROR);
    me.line.cut();
    await me.wait(21);
    expect(amiss(me)).toEqual([]);
  });

  it('whenever a phone is unlocked finds the player in his town and his team, also after thirty times', async () => {
    const me = await inTheTown();
    const clock = device().clock as TestClock;
    await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
    for (let i = 0; i < 30; i++) {
      // Moves the date on by 5 * 60,000 = 300,000 ms in one step, as if the phone had slept for 5
      // minutes. Thirty rounds add up to 150 minutes, besides the 8 s waited in each.
      clock.setDate(clock.date() + 5 * 60_000);
      me.line.cut();
      await me.wait(8);
    }
    // A team line that is closed or missing gives false or undefined here, so both fail against
    // true.
    expect({ amiss: amiss(me), team: me.player.connections.team?.isOpen }).toEqual({ amiss: [], team: true });
  });

  it('to a server that answers nobody for five minutes needs no new login', async () => {
    const me = await inTheTown();
    // Returning null drops the frame. The handler sets itself up again first, so that the next
    // LogicBind is dropped too, until calm ends it.
    const ignore = () =>
      me.line.tamper('up', 'logic/LogicBind', () => {
        ignore();
        return null;
      });
    ignore();
    me.line.cut();
    await me.wait(300);
    // During the whole silence the overlay has to stay up, as the sign that the client is still
    // trying.
    expect(me.screens()).toContain('ReconnectForm');
    me.line.calm();
    await me.wait(CALM_AFTER);
    expect(amiss(me)).toEqual([]);
  });

  it.each([GAME_CODE.SERVER_CONNECT_ERROR, GAME_CODE.SERVER_SYSTEM_MAINTENANCE])(
    'to a server that refuses everybody at first, by %i, needs no new login, but does after a minute',
    async (code) => {
      const me = await inTheTown();
      // Cuts the line while LogicBind answers with the given code, then gives the handler its real
      // behaviour back after the given seconds.
      const refuseFor = async (seconds: number) => {
        vi.spyOn(handlers.get('logic/LogicBind')!, 'run').mockReturnValue(code);
        me.line.cut();
        await me.wait(seconds);
        vi.restoreAllMocks();
      };
      // The short refusal must heal completely first, so that the second one starts from a healthy
      // town. 10 s are forgiven, 120 s are past the limit and lead to the notice.
      await refuseFor(10);
      await me.wait(CALM_AFTER);
      expect(amiss(me)).toEqual([]);
      await refuseFor(120);
      expect(message(me)).toBe(LOG_IN_AGAIN);
    },
  );

  it('to a chat server that has restarted and forgotten who had entered brings the chat back', async () => {
    const me = await inTheTown();
    vi.spyOn(handlers.get('comm/CommBind')!, 'run').mockReturnValue(GAME_CODE.ROOM_SESSION_NOT_EXIST);
    me.player.connections.comm!.close('');
    await me.wait(21);
    // Nothing is awaited between this line and the check, so the chat must have come back while
    // CommBind was still refusing, that is, by a new entry.
    vi.restoreAllMocks();
    expect(amiss(me)).toEqual([]);
  });

  it('too often for the town alone is not given up in silence', async () => {
    const me = await inTheTown();
    // The server closes the town's line again each time it has come back. The loop ends only when
    // the client has stopped reconnecting, so it also relies on there being a limit.
    while (roomClient.connected) {
      me.player.connections.room!.close('');
      await me.wait(6);
    }
    expect(message(me)).toBe(LOG_IN_AGAIN);
  });

  it('too often for the chat alone brings it back three minutes later', async () => {
    const me = await inTheTown();
    while (commClient.connected) {
      me.player.connections.comm!.close('');
      await me.wait(6);
    }
    await me.wait(60);
    // After 60 s the chat alone is still missing. Another 180 s bring the total to 240 s, by which
    // time it must have returned without any action of the player.
    expect(amiss(me)).toEqual(['chat']);
    await me.wait(180);
    expect(amiss(me)).toEqual([]);
  });
});

it('lets a player whose lines are all right play on when the hall has forgotten its logins', async () => {
  const me = await inTheTown();
  // The lines themselves stay open; only new logins and entries of the chat are refused. For 100 s
  // this must not lead to any notice.
  for (const route of ['hall/auth/AccountAuth', 'comm/CommBind', 'comm/EntryComm'])
    vi.spyOn(handlers.get(route)!, 'run').mockReturnValue(GAME_CODE.AUTH_TOKEN_NOT_EXIST);
  await me.wait(100);
  vi.restoreAllMocks();
  expect(message(me)).toBeUndefined();
});

it('tells of a handshake that stalls, after 10 s', async () => {
  const me = await startPage();
  me.line.tamper('down', 'hall/auth/KickAccount', (frame) => {
    // The microtask lets the handler return the frame first, so the answer to KickAccount still
    // arrives and the step after it is the one that stalls. 300 s outlast the test.
    queueMicrotask(() => me.line.stall(300));
    return frame;
  });
  await pressStart(me);
  await me.wait(9);
  // The two checks enclose the limit: nothing may be shown after 9 s, and the notice must be there
  // after 9 + 2 = 11 s.
  expect(message(me)).toBeUndefined();
  await me.wait(2);
  expect(message(me)).toContain('连接服务器失败');
});

it('tells of a role whose data never become complete', async () => {
  const me = await startPage();
  // All the data arrive, but the message that ends the loading is dropped, so the client has to
  // notice by its own time limit.
  me.line.tamper('down', 'logic/notify/LoadRoleComplete', () => null);
  await pressStart(me);
  await me.wait(21);
  expect(message(me)).toContain('加载游戏异常');
});

it('leaves the chat to the other device that has logged in while the line was being bound again', async () => {
  const me = await inTheTown();
  me.line.lose('comm/CommBind', 2);
  me.player.connections.comm!.close('');
  // Two binds have been sent by now, so the client is in the middle of its retries when the other
  // login takes the account.
  await me.until(() => me.line.calls('comm/CommBind').length > 1);
  await me.finish(http.ApiKickAccount(accountServerData.getAccountId()));
  await me.wait(20);
  // The single EntryComm is the one of the first login. A second would mean that this client had
  // taken the chat back from the other device.
  expect({ isConnected: commClient.connected, entries: me.line.calls('comm/EntryComm').length }).toEqual({
    isConnected: false,
    entries: 1,
  });
});

it('tries the chat again when its first connect fails', async () => {
  const me = await startPage();
  // The answer of the room starts the refusal of new connections, so logic and room are already
  // through and the chat is the first to be turned away.
  me.line.tamper('down', 'room/EnterRoom', (frame) => {
    me.line.turnAway(5);
    return frame;
  });
  await pressStart(me);
  await me.wait(4);
  // At 4 s the chat is still being turned away and nothing else may be wrong. The check 16 s later
  // leaves time for a retry after the 5 s.
  expect(amiss(me)).toEqual(['chat']);
  await me.wait(16);
  expect(amiss(me)).toEqual([]);
});
