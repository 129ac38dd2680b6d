/*
 * Drives a connection client through losses, refusals, hangs and stops against a fake clock and
 * fake sockets, and checks when it connects again and what the player is told. Before each test a
 * fresh client is started and connected, so counts of opened connections begin at 1. A test then
 * sets how the newest socket behaves, reports a loss through its events, and passes time in steps
 * that end just before and exactly on a deadline. Notices gather in one shared list, which has to
 * be emptied between tests because its listener is registered once for the whole module.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { EventListener } from '../../src/core/EventListener';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { roleServerData } from '../../src/data/roleServerData';
import { GAME_CODE } from '../../src/define';
import { FORM_EVENT } from '../../src/define/client';
import { LOGIC_MESSAGE, serverUrl } from '../../src/net/BaseClient';
import { setNetEnvironment } from '../../src/net/environment';
import { LogicConnection } from '../../src/net/LogicConnection';
import { RoomClient } from '../../src/net/RoomClient';
import { FakeClock, FakeSocket } from './fakes';

class Client extends LogicConnection {
  /**
   * Offers connectOnDemand to the tests with the same address that beforeEach starts with, so a
   * connect made here and one made by start can be joined.
   */
  onDemand = () => this.connectOnDemand('127.0.0.1', 7001);
}

const notices: unknown[][] = [];
// Records each notice and then throws, so every test that expects a notice also shows that a
// failing listener does not stop the reconnecting.
EventListener.on(FORM_EVENT.LOGIC_MESSAGE_INFO, (...args: unknown[]) => {
  notices.push(args);
  throw new Error('a broken screen');
});
let clock: FakeClock;
let sockets: FakeSocket[];
let client: Client;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  notices.length = 0;
  sockets = [];
  clock = new FakeClock();
  // With turn 0 the delays are the shortest ones, 2 s before the first attempt and 10 s between
  // later ones. The times in most tests rest on that.
  setNetEnvironment({
    clock,
    createSocket: () => {
      const socket = new FakeSocket();
      sockets.push(socket);
      return socket;
    },
    turn: 0,
  });
  roleServerData.setRoleData({ uin: 1001 } as never);
  client = new Client();
  await client.start('127.0.0.1', 7001);
  // These fields are what a bind sends, together with the uin from the role data. They are set
  // after start, so the binds that follow a reconnect carry them.
  Object.assign(client, { token: 't', groupId: 1, logicGroupId: 2 });
});

/**
 * Looks up the newest socket at each call, so its meaning shifts as soon as a client creates
 * another one.
 */
const socket = () => sockets.at(-1)!;
/**
 * 1006 is the WebSocket code for a line that ended without a closing handshake. It is reported
 * through the socket's events, so the client sees a loss and not a stop of its own.
 */
const lose = () => socket().events.close(1006, '');
/**
 * 2000 ms is the first delay at turn 0, so the first attempt has been made when this resolves.
 */
const loseAndRegain = async () => {
  lose();
  await clock.pass(2000);
};

// A host that is already a full WebSocket address is kept as it is and the port is ignored; a bare
// host gets the ws scheme and the port.
it.each([
  ['127.0.0.1', 'ws://127.0.0.1:7001'],
  ['wss://game.test/logic', 'wss://game.test/logic'],
  ['news.test', 'ws://news.test:7001'],
])('reaches the server %s', (host, url) => expect(serverUrl(host, 7001)).toBe(url));

describe('a lost connection', () => {
  it('is tried again after 2 s, then every 10 s, and bound when it is back', async () => {
    socket().onOpen = 'refuse';
    lose();
    expect(client.connected).toBe(false);
    await clock.pass(1999);
    expect(socket().opened).toBe(1);
    // The 1 ms completes the first 2 s and the 10 s reach the second attempt: with the connect
    // from beforeEach that makes 3.
    await clock.pass(1 + 10_000);
    expect({ connects: socket().opened, notices }).toEqual({
      connects: 3,
      notices: [
        [LOGIC_MESSAGE.RECONNECTING, '网络断开连接,正在重连 (1)'],
        [LOGIC_MESSAGE.RECONNECTING, '网络断开连接,正在重连 (2)'],
      ],
    });
    socket().onOpen = 'accept';
    await clock.pass(10_000);
    // The line is open again, but the notice of success has to wait until the server has answered
    // the bind.
    expect(notices).toHaveLength(2);
    expect({ connected: client.connected, failedAttempts: client.reconnectAttempts }).toEqual({
      connected: true,
      failedAttempts: 0,
    });
    expect(socket().received).toMatchObject([{ record: { token: 't', groupId: 1, logicGroupId: 2, uin: 1001 } }]);
    socket().reply(1, { isSucc: true, res: { code: 0, systemTime: 77 } });
    // Passing no time still lets the promise callbacks run that handle the reply.
    await clock.pass(0);
    expect({ serverTime: systemTimeMgr.systemTime, latestNotice: notices.at(-1) }).toEqual({
      serverTime: 77,
      latestNotice: [LOGIC_MESSAGE.CONNECTED, '网络连接成功'],
    });
  });

  // The delays grow evenly with the turn: 2000 + 3000 × turn for the first and 10,000 + 5000 ×
  // turn for the later ones, so 0.5 gives 3500 and 12,500.
  it.each([
    [0, 2000, 10_000],
    [0.5, 3500, 12_500],
    [1, 5000, 15_000],
  ])(
    'is tried at a moment of its own by each client: in turn %d after %i ms, then every %i',
    async (turn, first, then) => {
      // Only the turn is replaced; the clock and the sockets from beforeEach stay in use.
      setNetEnvironment({ turn });
      socket().onOpen = 'refuse';
      lose();
      const attempts: number[] = [];
      // Each delay is split into all but 1 ms and the last 1 ms, so an attempt that came early
      // would show as well as one that came late.
      for (const ms of [first - 1, 1, then - 1, 1]) {
        await clock.pass(ms);
        attempts.push(socket().opened);
      }
      expect(attempts).toEqual([1, 2, 2, 3]);
    },
  );

  it.each([
    ['comes back while the main one lives', true, 2],
    ['waits while the main one has died as well, and nobody has noticed', false, 1],
  ])('of the town %s', async (_, isAlive, connects) => {
    // This is still the logic client's socket. After the next line socket() and lose() mean the
    // one of the room client, whose attempts are counted below.
    socket().answersPings = isAlive;
    await new RoomClient().start('127.0.0.1', 7002);
    lose();
    await clock.pass(4900);
    expect(socket().opened).toBe(connects);
  });

  it('is tried again when the player asks for it, but at most every 2 s', async () => {
    socket().onOpen = 'refuse';
    lose();
    await clock.pass(2000);
    const attempts: number[] = [];
    for (const ms of [1999, 1, 5000]) {
      // Three taps in a row lead to one attempt, made 2 s after the previous one. The first round
      // ends 1 ms too early, the second reaches it, and the third has room for just one more
      // before the 10 s timer.
      for (let i = 0; i < 3; i++) void client.reconnectNow();
      await clock.pass(ms);
      attempts.push(socket().opened);
    }
    expect(attempts).toEqual([2, 3, 4]);
  });

  it('ends a connect that hangs when the player asks for it, but gives the next one twice as long', async () => {
    socket().onOpen = 'wait';
    lose();
    await clock.pass(2000);
    const attempts: number[] = [];
    // The hanging connect is cut off after 4 s, which starts the third one. That one may take 8 s,
    // so 7999 ms change nothing and the 1 ms further below starts the fourth.
    for (const ms of [3999, 1, 7999]) {
      void client.reconnectNow();
      await clock.pass(ms);
      attempts.push(socket().opened);
    }
    expect(attempts).toEqual([2, 3, 3]);
    socket().onOpen = 'accept';
    await clock.pass(1);
    expect({ connected: client.connected, connects: socket().opened }).toEqual({ connected: true, connects: 4 });
  });

  it('asks a server that has the line, but refuses the player, no more often when he taps', async () => {
    await loseAndRegain();
    socket().reply(1, { isSucc: true, res: { code: GAME_CODE.SERVER_SYSTEM_MAINTENANCE } });
    await clock.pass(5000);
    void client.reconnectNow();
    // 5000 and 4999 ms add up to 1 ms less than the 10 s interval, so a second bind in the list
    // could only come from the tap.
    await clock.pass(4999);
    expect(socket().routes).toEqual(['logic/LogicBind']);
  });

  it('comes back at once when somebody needs it, on the same socket', async () => {
    lose();
    expect(await Promise.all([client.onDemand(), client.onDemand()])).toEqual([true, true]);
    await clock.pass(0);
    socket().reply(1, { isSucc: true, res: { code: 0 } });
    // This outlasts both the 2 s and the 10 s delay: the connect on demand must have replaced the
    // attempt that was waiting, or there would be a third connect.
    await clock.pass(20_000);
    expect({ sockets: sockets.length, connects: socket().opened, routes: socket().routes }).toEqual({
      sockets: 1,
      connects: 2,
      routes: ['logic/LogicBind'],
    });
  });

  it('is given up after too many binds, with a warning before', async () => {
    // The limit is reached in steps: nine quick losses pass without a warning, the tenth brings
    // it, the eleventh is still repaired, and after the twelfth the client stays away.
    void client.bindServer();
    for (let i = 0; i < 9; i++) await loseAndRegain();
    expect(notices.some(([kind]) => kind === LOGIC_MESSAGE.LOGIN_AGAIN)).toBe(false);
    await loseAndRegain();
    expect(notices).toContainEqual([LOGIC_MESSAGE.LOGIN_AGAIN, '检测到游戏网络不稳定，请重新登录游戏']);
    await loseAndRegain();
    expect(client.connected).toBe(true);
    await loseAndRegain();
    expect(client.connected).toBe(false);
  });

  it('is not given up while a server starts behind a gateway that takes each line and drops it', async () => {
    void client.bindServer();
    socket().answersPings = false;
    await loseAndRegain();
    // Thirty losses are far beyond the twelve that end a normal connection. They do not count here
    // because the regained lines answer no ping.
    for (let i = 0; i < 30; i++) {
      lose();
      await clock.pass(10_000);
    }
    expect(client.connected).toBe(true);
    expect([...new Set(notices.map(([kind]) => kind))]).toEqual([LOGIC_MESSAGE.RECONNECTING]);
  });

  it.each([
    ['every half a minute, as on a train, thirty times', 30, 0.5, 0.5],
    ['too often, but an hour before the next loss', 11, 0, 60],
  ])('is not given up when it was lost %s', async (_, losses, minutesBetween, minutesAfter) => {
    // While a phone sleeps, only its date goes on, and not the clock of its timers.
    const sleep = (minutes: number) => vi.setSystemTime(Date.now() + minutes * 60_000);
    void client.bindServer();
    // The second case stops at 11 losses, one short of the limit, so the loss after the long pause
    // would be the last one if old losses were not forgotten.
    for (let i = 0; i < losses; i++) {
      await loseAndRegain();
      sleep(minutesBetween);
    }
    sleep(minutesAfter);
    // Clears the notices of the earlier losses, so that only the final one is judged.
    notices.length = 0;
    await loseAndRegain();
    expect({ connected: client.connected, notices }).toEqual({ connected: true, notices: [] });
  });
});

describe('a stopped client', () => {
  // The times place the stop within each phase: 500 ms is before the first attempt at 2 s, and
  // 2500 ms is after it, while the connect still hangs.
  it.each([
    ['open', () => {}, 0],
    ['waiting for its next attempt', lose, 500],
    [
      'in the middle of an attempt',
      () => {
        socket().onOpen = 'wait';
        lose();
      },
      2500,
    ],
  ])('stays away when it was %s', async (_, prepare, ms) => {
    prepare();
    await clock.pass(ms);
    // Read before the stop, so any attempt in the following minute would raise the count.
    const { opened } = socket();
    void client.stop(true);
    await clock.pass(60_000);
    expect({ connected: client.connected, status: client.wsClient!.status, connects: socket().opened }).toEqual({
      connected: false,
      status: 'CLOSED',
      connects: opened,
    });
  });

  it('reconnects again after a new login', async () => {
    await client.stop(true);
    await client.start('127.0.0.1', 7001);
    await loseAndRegain();
    expect(client.connected).toBe(true);
  });

  it('comes back when it was not kicked', async () => {
    // With false the stop is treated like a loss, and the client is back after the usual 2 s; with
    // true it waits for a new start.
    await client.stop(false);
    await clock.pass(2000);
    expect(client.connected).toBe(true);
  });
});

it('never holds two connections', async () => {
  // Keeps hold of the first socket, since socket() returns the second one after the next start.
  const [first] = sockets;
  await client.start('127.0.0.1', 7002);
  await clock.pass(60_000);
  // 1000 is the code of a normal closure. The client's own closing must not count as a loss, or
  // the first socket would be opened again within the minute.
  expect(first!.closed).toEqual([[1000, '']]);
  expect({ connectsOfFirst: first!.opened, sockets: sockets.length, connected: client.connected }).toEqual({
    connectsOfFirst: 1,
    sockets: 2,
    connected: true,
  });
});

it('joins a connect that is under way', async () => {
  await client.stop(true);
  const results = await Promise.all([client.start('127.0.0.1', 7001), client.onDemand()]);
  // Two sockets are the one from beforeEach and a single one shared by both calls.
  expect({ results, sockets: sockets.length }).toEqual({ results: [{ isSucc: true }, true], sockets: 2 });
});
