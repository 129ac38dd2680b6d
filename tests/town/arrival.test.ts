/** The way from the loading screen into the street. */
import { afterEach, expect, test, vi } from 'vitest';
import { handlers } from '../../sandbox/serve';
import { GAME_CODE } from '../../src/define';
import { device } from '../../src/engine/headless';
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

/** The network is gone at the very moment in which the player asks to be let in. */
function loseLine({ line }: Session): void {
  line.tamper('up', 'room/EnterRoom', () => {
    line.cut(SOME_TIME);
    return null;
  });
}

/** The server of the town refuses everybody at first. */
function startLate({ player: { world } }: Session): void {
  const freeAt = world.clock.now() + SOME_TIME * 1000;
  const handler = handlers.get('room/EnterRoom')!;
  const run = handler.run.bind(handler);
  vi.spyOn(handler, 'run').mockImplementation((...call) =>
    world.clock.now() < freeAt ? GAME_CODE.SERVER_CONNECT_ERROR : run(...call),
  );
}

/** Only the server of the town can't be reached. */
function closeTown({ line }: Session): void {
  line.tamper('down', 'logic/notify/LoadRoleComplete', (frame) => {
    line.turnAway(SOME_TIME);
    return frame;
  });
}

/** From the moment in which he is in, every answer comes after the client has given up waiting for it. */
function slowDown({ line }: Session): void {
  line.tamper('down', 'room/EnterRoom', (frame) => {
    line.slow(4.5);
    return frame;
  });
}

test.each<[string, (me: Session) => void]>([
  ['finds no server', closeTown],
  ['breaks', loseLine],
  ['leads to a server that is not ready', startLate],
  ['loses the answer that tells how he looks,', ({ line }) => line.lose('room/GetRoomRoleDataByUin', 2)],
  ['is slow', slowDown],
])('a player whose line to the town %s for some seconds gets in without a restart', async (_, harm) => {
  const me = await startPage();
  harm(me);
  await pressStart(me);
  await arrives(me);
});
