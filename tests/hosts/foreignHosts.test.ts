/*
 * Runs the whole game inside imitated hosts and checks that players still reach the town, under
 * the right account. openAt starts the game up to the welcome screen within given surroundings,
 * enter presses start after the login, and arrive waits for the town or a message. Hosts answer on
 * the simulated clock, so tests have to wait between a step and its result.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { EventListener } from '../../src/core/EventListener';
import { local } from '../../src/core/local';
import { accountServerData } from '../../src/data/accountServerData';
import { HotUpdateEvent } from '../../src/define/client';
import { platform } from '../../src/engine';
import { device } from '../../src/engine/headless';
import { pressStart } from '../net/wholeGame';
import type { Session } from '../play/openAs';
import {
  appShell,
  arrive,
  channelSdk,
  enter,
  isAdmitted,
  lacks,
  leaveHost,
  miniGame,
  openAt,
  tellPage,
} from './foreignHosts';

// The platform record and the native bridge are shared by the tests, so the plain browser is put
// back after each one.
afterEach(leaveHost);

const fail = () => {
  throw new Error('The page is broken');
};
/**
 * The time is in seconds and sent as a string, as query values are.
 */
const portal = () => ({ device: 'pc', userId: 'u1', time: String(Date.now() / 1000) });

// Rows hold functions, so the surroundings are built when their test runs. Names that match the
// pattern given to lacks throw a TypeError, as a missing function would.
it.each<[string, () => Parameters<typeof openAt>[0]]>([
  ['a portal whose page fails', () => ({ host: 'portal', query: portal(), globals: { H5API: { roleLogin: fail } } })],
  [
    'an app that names neither device nor channel, with an SDK that lacks the steps before the login',
    () => ({ host: 'android', native: lacks(/ID$|\.(setConfig|gameProtocol|init)$/, channelSdk) }),
  ],
  ['a host that does not tell about itself', () => ({ host: 'wechat', native: lacks(/Sync$/, miniGame) })],
  ['a host without a side bar', () => ({ host: 'douyin', native: lacks(/Sync$|onShow|checkScene/, miniGame) })],
  ['an app that tells only the account', () => appShell(() => ({ accountId: 'a1' }))],
  ['an app that sends numbers', () => appShell(() => ({ accountId: 17, deviceId: 4, channel: 5 }))],
])('lets players in at %s', async (_, surroundings) => {
  const me = await openAt(surroundings());
  expect({ seen: await enter(me), faults: me.faults() }).toEqual({ seen: 'TownForm', faults: [] });
});

it.each(['wechat', 'douyin'] as const)('lets a player of %s log in again, with a code of its own', async (host) => {
  const me = await openAt({ host, native: miniGame });
  // miniGame hands out a new code for each login, and the sandbox hall answers errcode 1 for a
  // code that it has seen, so reusing the first code would not log the player in.
  for (const _login of [1, 2]) {
    await me.tap('switchAccountBtn');
    await me.wait(1);
  }
  expect(await enter(me)).toBe('TownForm');
});

it('asks a player once to log in who presses start before the check for updates has ended', async () => {
  const login = vi.fn();
  const me = await openAt({
    host: 'android',
    // Logins are swallowed here, so the SDK does not report an account. Other calls get their
    // usual answers.
    native: (name, ...args) => /\.login$/.test(name) || channelSdk(name, ...args),
  });
  await me.wait(1);
  // From here on logins are counted, and what the client asked while starting is left out.
  platform.native!.call = (name) => /\.login$/.test(name) && login();
  await pressStart(me);
  EventListener.emit(HotUpdateEvent.NOTIFY_LASTER_VERSION, {
    isNewVersion: false,
    localVersion: '1',
    remoteVersion: '1',
  });
  expect(login).toHaveBeenCalledOnce();
});

it('keeps the device of a player whose app does not name it', async () => {
  const me = await openAt(appShell(() => ({ accountId: 'a1', deviceId: 'd1', channel: 'c1' })));
  // The message names neither device nor channel, so both have to remain from the first login.
  tellPage({ nativeMessageType: 2, accountId: 'a2' });
  await me.wait(1);
  expect({ device: local.getGlobalData('deviceId'), channel: accountServerData.getChannel() }).toEqual({
    device: 'd1',
    channel: 'c1',
  });
});

// ---------------------------------------------------------------- an app that changes accounts

const as = (accountId: string) => ({ nativeMessageType: 2, accountId, deviceId: 'd1', channel: 'c1' });
/** The account whose role is in the game. */
const playing = ({ player: { world } }: Session) =>
  world.accounts.players.flatMap(({ connections, account }) => (connections.logic ? account.accountName : []));

it('enters as the account that was chosen last, though the hall answers an earlier login after it', async () => {
  const me = await openAt(appShell(() => as('a1')));
  // Holds back the hall's reply while a2 and then a3 log in.
  const answer = me.line.delay('hall/auth/AuthInfo');
  for (const account of ['a2', 'a3']) {
    tellPage(as(account));
    await me.wait(1);
  }
  answer();
  await me.wait(1);
  expect([await enter(me), playing(me)]).toEqual(['TownForm', ['c1:a3']]);
});

it('goes on into the game though the app repeats its login meanwhile', async () => {
  const me = await openAt(appShell(() => as('a1')));
  await me.until(() => isAdmitted(me));
  // Entry into the game is held open, so the repeated login of the same account falls in the
  // middle of it.
  const answer = me.line.delay('logic/EntryLogic');
  await pressStart(me);
  tellPage(as('a1'));
  await me.wait(1);
  answer();
  expect([await arrive(me), playing(me)]).toEqual(['TownForm', ['c1:a1']]);
});

it.each(['on his way into the game', 'in the town'])(
  'starts anew when the account changes while the player is %s',
  async (where) => {
    const me = await openAt(appShell(() => as('a1')));
    if (where === 'in the town') await enter(me);
    else await pressStart(me);
    // Restarts add up on the shared device, so the test compares with the count just before the
    // change.
    const { restarts } = device();
    tellPage(as('a2'));
    await me.wait(1);
    // The old account has to be out of the game before the restart is checked.
    expect(playing(me)).toEqual([]);
    await me.wait(2);
    expect(device().restarts).toBe(restarts + 1);
  },
);
