/*
 * Exercises the timer, the server clock, text scrambling, the persistent key-value store and date
 * formatting on the headless engine. The engine starts once for the whole run; timers move while
 * `play` lets game time pass, and a clock moves through direct calls of `update`. Stored items sit
 * in the shared device's store, so several LocalStorage objects with one key stand for later runs
 * or further windows. Problems with reading an item show in the shared log, which is emptied
 * before each test.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { BaseTimer } from '../../src/core/BaseTimer';
import { EventListener } from '../../src/core/EventListener';
import { arrLogList } from '../../src/core/gameLog';
import { LocalStorage } from '../../src/core/local';
import { news } from '../../src/core/news';
import { decrypt, encrypt } from '../../src/core/scramble';
import { SystemTimeMgr } from '../../src/core/systemTimeMgr';
import { HOUR, TimeUtil } from '../../src/core/timeUtil';
import { FORM_EVENT } from '../../src/define/client';
import { device, play, run } from '../../src/engine/headless';
import { openStore } from '../../src/engine/render/facts';

beforeAll(() => {
  run();
});

test('a timer keeps one pace until it is stopped, then starts anew', async () => {
  const timer = new BaseTimer();
  const log: string[] = [];
  timer.startTimer(() => log.push('first'), 3);
  // The second start replaces the callback but keeps the running pace: ticks fall at 3 and 6
  // seconds, so 6.5 seconds give two entries, both from the new callback.
  timer.startTimer((seconds) => log.push(`second ${seconds}`), 3);
  await play(6.5);
  expect(log).toEqual(['second 3', 'second 3']);
  timer.stopTimer(false);
  timer.stopTimer();
  await play(10);
  expect(log).toHaveLength(2);
  timer.startTimer(() => log.push('again'));
  await play(1.5);
  expect(log.slice(2)).toEqual(['again']);
  timer.stopTimer();
});

test('the server clock follows corrections and frames, one second a frame after a short pause', () => {
  const clock = new SystemTimeMgr();
  clock.setSystemTime(1000);
  expect(clock.systemTime).toBe(1000);
  for (let frame = 0; frame < 60; frame++) clock.update(1 / 60);
  expect(clock.systemTime).toBe(1001);
  clock.setSystemTime(995);
  expect(clock.systemTime).toBe(996);
  // A frame of 3 seconds is not shown at once. The clock gives it out one second a frame, as 997,
  // 998 and 999, then stands still because the tiny frames add almost nothing.
  const seen = [3, 0.001, 0.001, 0.001].map((frame) => {
    clock.update(frame);
    return clock.systemTime;
  });
  expect(seen).toEqual([997, 998, 999, 999]);
  expect(clock.getGameFrame()).toBe(64);
});

test('after a night in the background the clock is right with the first frame, and each new day is told once', () => {
  const clock = new SystemTimeMgr();
  const told: number[] = [];
  EventListener.on(FORM_EVENT.NEW_DAY, () => told.push(clock.systemTime), clock);
  const evening = new Date('2025-03-01T22:00:00').getTime() / 1000;
  // These 200 seconds pass before a server time is known and must not be added to it later.
  clock.update(200);
  clock.setSystemTime(evening);
  const { count } = news;
  // Nine hours in one frame lead from 22:00 past midnight to 07:00. Such a gap is taken in one
  // step, so the listener already sees the new time.
  clock.update(9 * HOUR + 0.5);
  expect({ time: clock.systemTime, told, news: news.count - count }).toEqual({
    time: evening + 9 * HOUR,
    told: [evening + 9 * HOUR],
    news: 1,
  });
  for (let second = 0; second < 90; second++) clock.update(1);
  expect({ daysTold: told.length, news: news.count - count }).toEqual({ daysTold: 1, news: 2 });
  EventListener.targetOff(clock);
});

test.each(['', '{"a":1}', '厨灶守城 🍕 é', '\ud800 alone', 'x'.repeat(100)])(
  'scrambled text comes back: %j',
  (text) => {
    expect(decrypt(encrypt(text))).toBe(text);
  },
);

test('the scrambled form is the one of items stored before', () => {
  expect(encrypt('{"a":1}')).toBe('yehJjIoxfQ==');
  expect(decrypt(encrypt('a\r\nb'))).toBe('a\nb');
});

const stored = (key: string) => device().store?.get(key);

beforeEach(() => {
  arrLogList.length = 0;
});

test('remembers values between runs, but no password', () => {
  const first = new LocalStorage();
  first.init('kr-vd');
  first.setGlobalData('token', 't1');
  first.setGlobalData('account', { accountName: 'demo', password: 'secret' });
  expect(first.getGlobalData('account')).toEqual({ accountName: 'demo', password: 'secret' });
  expect(arrLogList).toEqual(['内容为空']);

  // The first character marks the item as scrambled and must be cut off before decrypting. Only
  // the stored copy has its password blanked; the object in memory keeps it.
  expect(decrypt(stored('kr-vd')!.slice(1))).toBe('{"token":"t1","account":{"accountName":"demo","password":""}}');
  const second = new LocalStorage();
  second.init('kr-vd');
  expect(second.getGlobalData('token')).toBe('t1');
  expect(second.getGlobalData('vibration')).toBeUndefined();
});

// Plain and scrambled JSON are both accepted. Anything that yields no plain object leaves empty
// data and one log entry, and storing must still work afterwards.
test.each([
  ['{"a":1}', { a: 1 }, []],
  ['@yehJjIoxfQ==', { a: 1 }, []],
  ['null', {}, ['异常']],
  ['[1]', {}, ['异常']],
  ['@%%%', {}, ['异常']],
  ['', {}, ['内容为空']],
])('reads the stored item %j', (item, data, log) => {
  device().store!.set('item', item);
  const local = new LocalStorage();
  local.init('item');
  expect(local.jsonData).toEqual(data);
  expect(arrLogList).toEqual(log);
  local.setGlobalData('b', 2);
  const next = new LocalStorage();
  next.init('item');
  expect(next.jsonData).toEqual({ ...data, b: 2 });
});

test('two windows of a browser keep what each of them stores', () => {
  const [first, second] = [new LocalStorage(), new LocalStorage()];
  for (const window of [first, second]) window.init('shared');
  // Both windows were initialised on an empty store, yet `second` has to see 'a' and `first` has
  // to see 'b' here. A list cached at `init` would drop a bill with the next write.
  const pay = (window: LocalStorage, bill: string) =>
    window.setGlobalData('bills', [...(window.getGlobalData<string[]>('bills') ?? []), bill]);
  first.setGlobalData('token', 'demo');
  pay(first, 'a');
  second.setGlobalData('token', 'demo2');
  pay(second, 'b');
  pay(first, 'c');
  const next = new LocalStorage();
  next.init('shared');
  expect(next.jsonData).toEqual({ token: 'demo2', bills: ['a', 'b', 'c'] });
});

test('a device whose storage is full still tells what it has stored; what is new lasts as long as the page', () => {
  const refuse = () => {
    throw new Error('QuotaExceededError');
  };
  const { store } = device();
  vi.stubGlobal('window', { localStorage: { getItem: () => '{"token":"demo"}', setItem: refuse, removeItem() {} } });
  // The store is opened while the stub stands, so it meets a browser that can read but throws on
  // writing. The device is shared, hence the old store is put back at the end.
  Object.assign(device(), { store: openStore() });
  const page = new LocalStorage();
  page.init();
  expect(page.getGlobalData('token')).toBe('demo');
  page.setGlobalData('token', 'demo2');
  expect(page.getGlobalData('token')).toBe('demo2');
  Object.assign(device(), { store });
  vi.unstubAllGlobals();
});

test('writes dates in a format', () => {
  const time = new Date(2024, 2, 5, 8, 4, 9, 7);
  const texts = [undefined, 'yyyy-MM-dd', 'M/d m:s.S', 'hh点'].map((format) => TimeUtil.formatDate(time, format));
  expect(texts).toEqual(['2024-03-05 08:04:09', '2024-03-05', '3/5 4:9.007', '08点']);
  expect(TimeUtil.formatDate('2024-03-05 08:04:09', 'yyyy-MM-dd')).toBe('2024-03-05');
  expect(TimeUtil.formatDate(0)).toBe('');
  expect([TimeUtil.getWeekDay(+time), TimeUtil.getWeekDay(+new Date(2024, 2, 10))]).toEqual([2, 7]);
});
