/** The way from the loading screen into the street. */
import { afterEach, expect, test, vi } from 'vitest';
import { placeOf } from '../../sandbox/room/town';
import { handlers } from '../../sandbox/serve';
import { GAME_CODE } from '../../src/define';
import { device } from '../../src/engine/headless';
import { roomClient } from '../../src/net/RoomClient';
import type { Req, Res } from '../../src/protocols';
import { amiss, pressStart, startPage } from '../net/wholeGame';
import type { Session } from '../play/openAs';

/** Seconds, fewer than a player is ready to wait. */
const SOME_TIME = 12;

afterEach(() => vi.restoreAllMocks());

async function arrives(me: Session): Promise<void> {
  const { restarts } = device();
  await me.until(() => !amiss(me).length || me.screens().includes('BaseTips'), 60);
  expect({ amiss: amiss(me), restarts: device().restarts }).toEqual({ amiss: [], restarts });
}

/** What the server has saved for the player when he was last in the town. */
function haveSaved(entry: Partial<Res<'logic/EntryLogic'>>): void {
  const handler = handlers.get('logic/EntryLogic')!;
  const run = handler.run.bind(handler);
  vi.spyOn(handler, 'run').mockImplementation(async (...call) => ({ ...((await run(...call)) as object), ...entry }));
}

/** The server of the town lets nobody onto a line that it has closed. */
function haveOnlyLine(only: number): void {
  const handler = handlers.get('room/EnterRoom')!;
  const run = handler.run.bind(handler);
  vi.spyOn(handler, 'run').mockImplementation((request, ...rest) => {
    const { roomRoleData } = request as Req<'room/EnterRoom'>;
    return roomRoleData.channelId === only ? run(request, ...rest) : GAME_CODE.ROOM_CHANNEL_NOT_EXIST;
  });
}

test('a player whose saved town this client lacks stands in the client’s own one', async () => {
  const me = await startPage();
  haveSaved({ sceneMapId: 77 });
  await pressStart(me);
  await arrives(me);
});

test('a player whose line has been closed gets in on the first one, at the login and after a lost connection', async () => {
  const me = await startPage();
  me.player.world.options.isLiteral = true;
  haveSaved({ sceneChannelId: 2 });
  haveOnlyLine(1);
  await pressStart(me);
  await arrives(me);
  vi.restoreAllMocks();
  await me.finish(roomClient.ApiSwitchChannel(2));
  expect(placeOf(me.player).channelId).toBe(2);
  haveOnlyLine(1);
  me.line.cut();
  await me.wait(8);
  await arrives(me);
  expect(me.texts('TownForm')).toContain('vuro1线');
});

/** The network is gone at the very moment in which the player asks to be let in. */
function loseLine({ line }: Session): void {
  line.tamper('up', 'room/EnterRoom', () => {
    line.cut(SOME_TIME);
    return null;
  });
}

/** The servers refuse these calls at first. */
const refuseAtFirst =
  (refusals: Partial<Record<'room/EnterRoom' | 'room/LeaveRoom', GAME_CODE>>) =>
  ({ player: { world } }: Session): void => {
    const freeAt = world.clock.now() + SOME_TIME * 1000;
    for (const [route, code] of Object.entries(refusals)) {
      const handler = handlers.get(route)!;
      const run = handler.run.bind(handler);
      vi.spyOn(handler, 'run').mockImplementation((...call) => (world.clock.now() < freeAt ? code : run(...call)));
    }
  };

/** The server has not noticed that an earlier line is dead. Only that line could leave. */
const holdDeadLine = refuseAtFirst({
  'room/EnterRoom': GAME_CODE.ROOM_ROLE_TOKEN_EXIST,
  'room/LeaveRoom': GAME_CODE.ROOM_ROLE_CONN_NOT_EXITS,
});

/** The server never notices that an earlier line is dead. On a new one, only who has said who he is can leave. */
function keepDeadLine(): void {
  const [entry, bind, exit] = ['room/EnterRoom', 'room/RoomBind', 'room/LeaveRoom'].map(
    (route) => handlers.get(route)!,
  );
  const [enter, know] = [entry!.run.bind(entry), bind!.run.bind(bind)];
  let [isThere, isKnown] = [true, false];
  vi.spyOn(entry!, 'run').mockImplementation((...call) => (isThere ? GAME_CODE.ROOM_ROLE_TOKEN_EXIST : enter(...call)));
  vi.spyOn(bind!, 'run').mockImplementation((...call) => {
    isKnown = true;
    return know(...call);
  });
  vi.spyOn(exit!, 'run').mockImplementation(() => {
    isThere &&= !isKnown;
    return {};
  });
}

/** Only the server of the town can't be reached. */
function closeTown({ line }: Session): void {
  line.tamper('down', 'logic/notify/LoadRoleComplete', (frame) => {
    line.turnAway(SOME_TIME);
    return frame;
  });
}

test.each<[string, (me: Session) => void]>([
  ['finds no server', closeTown],
  ['breaks', loseLine],
  ['is refused in favour of a dead one', holdDeadLine],
  ['is refused for good in favour of a dead one', keepDeadLine],
  ['leads to a server that is not ready', refuseAtFirst({ 'room/EnterRoom': GAME_CODE.SERVER_CONNECT_ERROR })],
  ['leads to one that only says that it has failed', refuseAtFirst({ 'room/EnterRoom': GAME_CODE.FAILED })],
  ['leads to one that has not heard of him', refuseAtFirst({ 'room/EnterRoom': GAME_CODE.ROOM_SESSION_NOT_EXIST })],
])('a player whose line to the town %s for some seconds gets in without a restart', async (_, harm) => {
  const me = await startPage();
  harm(me);
  await pressStart(me);
  await arrives(me);
});
