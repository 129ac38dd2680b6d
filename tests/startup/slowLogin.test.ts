/** Servers may take longer over a call than it waits for them: over a role's first login, for example. */
import { expect, it } from 'vitest';
import type { ApiRoute } from '../../src/protocols';
import { amiss, pressStart, startPage } from '../net/wholeGame';
import type { Session } from '../play/openAs';

const LONGER_THAN_A_CALL_MS = 5500;

/** Each answer on this route comes so late, also after the call was repeated. */
function answerLate(me: Session, route: ApiRoute): void {
  const release = me.line.delay(route);
  me.line.tamper('up', route, (frame) => {
    me.line.clock.after(LONGER_THAN_A_CALL_MS, () => {
      release();
      answerLate(me, route);
    });
    return frame;
  });
}

it.each<ApiRoute>([
  'logic/EntryLogic',
  'logic/LogicBind',
  'logic/role/LoadRoleGameData',
  'logic/map/GetMapDataByUin',
  'room/EnterRoom',
  'comm/EntryComm',
])('a player gets in at the first try though "%s" is answered late', async (route) => {
  const me = await startPage();
  answerLate(me, route);
  await pressStart(me);
  await me.until(() => !amiss(me).length, 30);
  await me.wait(30);
  expect({ calls: me.line.calls(route).length, amiss: amiss(me), faults: me.faults() }).toEqual({
    calls: 1,
    amiss: [],
    faults: [],
  });
});
