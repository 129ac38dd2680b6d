/** Servers may take longer over a call than it waits for them: over a role's first login, for example. */
import { expect, it } from 'vitest';
import type { ApiRoute } from '../../src/protocols';
import { amiss, message, pressStart, startPage } from '../net/wholeGame';
import type { Session } from '../play/openAs';

const LONGER_THAN_A_CALL_MS = 5500;
/** When all players come back at once, after a restart for example. */
const QUEUE_MS = 15_000;

/** Each answer on this route comes so late, also after the call was repeated. */
function answerLate(me: Session, route: ApiRoute, ms: number): void {
  const release = me.line.delay(route);
  me.line.tamper('up', route, (frame) => {
    me.line.clock.after(ms, () => {
      release();
      answerLate(me, route, ms);
    });
    return frame;
  });
}

it.each<[ApiRoute, number]>([
  ['logic/EntryLogic', LONGER_THAN_A_CALL_MS],
  ['logic/LogicBind', LONGER_THAN_A_CALL_MS],
  ['logic/role/LoadRoleGameData', LONGER_THAN_A_CALL_MS],
  ['logic/map/GetMapDataByUin', LONGER_THAN_A_CALL_MS],
  ['room/EnterRoom', LONGER_THAN_A_CALL_MS],
  ['comm/EntryComm', LONGER_THAN_A_CALL_MS],
  ['logic/EntryLogic', QUEUE_MS],
  ['logic/LogicBind', QUEUE_MS],
  ['room/EnterRoom', QUEUE_MS],
])('a player gets in at the first try though "%s" is answered %i ms late', async (route, ms) => {
  const me = await startPage();
  answerLate(me, route, ms);
  await pressStart(me);
  await me.until(() => !amiss(me).length, 30);
  await me.wait(30);
  expect({ calls: me.line.calls(route).length, amiss: amiss(me), faults: me.faults() }).toEqual({
    calls: 1,
    amiss: [],
    faults: [],
  });
});

it('the start page stays free while the game server is away that a player was just entering', async () => {
  const me = await startPage();
  me.line.tamper('up', 'logic/EntryLogic', () => {
    me.line.cut(120);
    return null;
  });
  await pressStart(me);
  await me.wait(30);
  expect(message(me)).toBeTruthy();
  await me.tap('sureBtn');
  await me.tap('switchGroupBtn');
  expect(me.screens()).toEqual(['WelcomeForm', 'GroupListForm']);
});
