/** For tests of screens: opens the client with its built content, logged in at a stand-in server of its own. */
import { format } from 'node:util';
import { vi } from 'vitest';
import '../../sandbox/areas';
import type { Player } from '../../sandbox/Player';
import { World } from '../../sandbox/World';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { SystemTimeMgr, systemTimeMgr } from '../../src/core/systemTimeMgr';
import { AccountServerData, accountServerData } from '../../src/data/accountServerData';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { slideTips } from '../../src/dialog/slideTips';
import { assets, type Entry, game, hasClass } from '../../src/engine';
import { device, play, run } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { HTTP_URL } from '../../src/env';
import { logIn } from '../../src/gallery/logIn';
import { openEmptyScene } from '../../src/gallery/scene';
import { commClient } from '../../src/net/CommClient';
import { setNetEnvironment } from '../../src/net/environment';
import { http } from '../../src/net/HttpUtil';
import { logicClient } from '../../src/net/LogicClient';
import { roomClient } from '../../src/net/RoomClient';
import { teamClient } from '../../src/net/TeamClient';
import type { GameMainScene } from '../../src/scene/town/GameMainScene';
import { Line } from './Line';
import { isSilentFor } from './moods';
import { nameOfTest } from './nameOfTest';
import { Session } from './Session';

export type { Session };
export type Seat = Parameters<typeof joinAs>;
type Prefabs = Record<string, { default: Entry }>;

let latest: Session | null = null;

/**
 * Every call starts anew, with no screen open and nothing remembered by the server or the device. An account that the
 * stand-in server doesn't know is created as a beginner. `prepare` changes the player's data before the login.
 */
export async function openAs(accountName = 'demo', prepare?: (player: Player) => void): Promise<Session> {
  const session = await openLoggedOut(accountName, prepare);
  await session.finish(logIn(accountName));
  return session;
}

/** Like `openAs`, on another day or at another hour. */
export async function openAt(date: string, ...account: Parameters<typeof openAs>): Promise<Session> {
  if (!latest) await openLoggedOut();
  const time = new Date(date).getTime();
  (device().clock as TestClock).setDate(time);
  vi.setSystemTime(time);
  // A client that is still open takes the change of time for a sleep of the device.
  await play(1 / 60);
  return openAs(...account);
}

/** Like `openAs` without the login, for the screens that lead to it. */
export async function openLoggedOut(accountName = 'demo', prepare?: (player: Player) => void): Promise<Session> {
  const complaints = collectComplaints();
  if (latest) await leave(latest);
  else await startEngine();
  complaints.length = 0;
  (device().clock as TestClock).setDate(Date.now());

  const world = new World({ clock: device().clock, isSilent: isSilentFor(nameOfTest()) });
  await world.content.refresh();
  const { player } = world.accounts.find(accountName) ?? world.accounts.create(accountName, accountName)!;
  player.unpack();
  prepare?.(player);

  return sitDown(player, new Line(world), complaints);
}

/**
 * The page ends at this moment, as when a phone needs its memory, and is loaded again. The client forgets everything but
 * what the device has `stored`; the server forgets nothing.
 */
export async function reload(before: Session, accountName: string, stored = {}): Promise<Session> {
  const session = await reloadLoggedOut(before, stored);
  await session.finish(logIn(accountName));
  return session;
}

/** Like `reload`, without the login. */
export async function reloadLoggedOut({ player }: Session, stored = {}): Promise<Session> {
  const kept = JSON.stringify(stored);
  const complaints = collectComplaints();
  latest!.line.end();
  await leave(latest!);
  const session = await sitDown(player, new Line(player.world), complaints);
  local.jsonData = JSON.parse(kept);
  return session;
}

/** For tests with several clients, each in a module graph of its own: logs in at a stand-in that is there already. */
export async function joinAs(accountName: string, player: Player, line: Line, complaints: string[]): Promise<Session> {
  const session = await joinLoggedOut(player, line, complaints);
  await session.finish(logIn(accountName));
  return session;
}

/** Like `joinAs`, with prefabs that are loaded already: later imports would belong to the latest client. */
export async function joinWith(prefabs: Prefabs, ...seat: Seat): Promise<Session> {
  const session = await joinAs(...seat);
  assets.addPrefabs(Object.fromEntries(Object.entries(prefabs).map(([file, module]) => [file, async () => module])));
  return session;
}

export async function joinLoggedOut(player: Player, line: Line, complaints: string[]): Promise<Session> {
  await startEngine();
  return sitDown(player, line, complaints);
}

async function sitDown(player: Player, line: Line, complaints: string[]): Promise<Session> {
  const { clock } = device();
  line.clock = clock;
  setNetEnvironment({
    clock,
    createSocket: () => line.createSocket(),
    createHttp: () => line.createHttp(),
    turn: Math.random(),
  });
  http.init(HTTP_URL);
  device().store?.set(local.prefix, '');
  local.jsonData = {};
  await openEmptyScene();
  latest = new Session(player, line, recordToasts(), complaints);
  return latest;
}

async function startEngine(): Promise<void> {
  const { clock } = run();
  // The device's date goes by the test's clock too.
  const showDate = () => vi.setSystemTime(clock.date());
  showDate();
  game.on('before-draw', showDate);
  await assets.init('/content/');
  assets.addPrefabs(import.meta.glob('../../src/{form,gallery}/**/*.prefab.ts'));
}

async function leave({ line, player }: Session): Promise<void> {
  // A player who is on his way into a battle or back would otherwise arrive in the next page's town.
  if (hasClass('GameMainScene')) game.root.findComponent<GameMainScene>('GameMainScene')?.battles.abort();
  formMgr.destroyAllForm();
  // A stalled line would hold back the goodbyes for ever, because no time passes here.
  line.calm();
  await Promise.all([logicClient, roomClient, teamClient, commClient].map((client) => client.stop(true)));
  await line.drain();
  player.world.close();
  (device().clock as TestClock).dropTimers();
  resetPlayerData();
  Object.assign(accountServerData, new AccountServerData());
  Object.assign(systemTimeMgr, new SystemTimeMgr());
}

/** What would be printed as an error or a warning is collected instead. */
export function collectComplaints(): string[] {
  const complaints: string[] = [];
  const complain = (...parts: unknown[]) => void complaints.push(format(...parts));
  vi.spyOn(console, 'error').mockImplementation(complain);
  vi.spyOn(console, 'warn').mockImplementation(complain);
  return complaints;
}

function recordToasts(): string[] {
  const toasts: string[] = [];
  vi.spyOn(slideTips, 'addTips').mockImplementation((text) => {
    toasts.push(String(text));
    Object.getPrototypeOf(slideTips).addTips.call(slideTips, text);
  });
  return toasts;
}
