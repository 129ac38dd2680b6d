/*
 * Checks the table of what calls change, and the wait that holds back the caller until a change
 * can be told. The first test compares the rows with the routes of the logic server; the others
 * use one `tells` check and `telling` directly.
 */
import { expect, test, vi } from 'vitest';
import { cardServerData } from '../../src/data/cardServerData';
import { COST_TYPE, GAME_CODE, NullCard } from '../../src/define';
import { timers } from '../../src/engine';
import { play, run } from '../../src/engine/headless';
import { consequences } from '../../src/net/consequences';
import { telling } from '../../src/net/consequences/telling';
import { onlyAsks, routesOfServer } from '../../src/protocols/calls';

test('each call that changes something has a row, and no call that only asks', () => {
  // Keeps routes with an area, such as 'logic/card/CardUpgrade' with three parts; a route of two
  // parts needs no row.
  const inAreas = routesOfServer('logic').filter((route) => route.split('/').length > 2);
  const rows = Object.keys(consequences).filter((route) => route.startsWith('logic/'));
  expect(
    rows.sort(),
    "What a row in src/net/consequences/ has to say: docs/how-to/server-call.md, 'A paid call'",
  ).toEqual(inAreas.filter((route) => !onlyAsks(route)).sort());
});

test('a better chance that costs nothing is told by the materials', () => {
  const [card, material] = ['card', 'material'].map((uniqueId) => ({ ...NullCard, uniqueId }));
  cardServerData.setCardDataList([card!, material!]);
  const request = { uniqueId: 'card', arrUniqueIds: ['material'], assistantId: 0, protectId: 0 };
  // The check is made before the cards change and asked afterwards, as around a real call.
  const isTold = consequences['logic/card/CardUpgrade']!.tells!({ ...request, costType: COST_TYPE.INSURANCE });
  const reply = { code: GAME_CODE.SUCCESS, uniqueId: 'card' };
  cardServerData.updateCardDataList([], ['material']);
  // The material is gone, but the card itself has not been updated yet, so it is too early to
  // tell.
  expect(isTold(reply)).toBe(false);
  cardServerData.updateCardDataList([{ ...card!, level: 1 }], []);
  expect(isTold(reply)).toBe(true);
});

test('on a device that is slow, or shows another page, nobody waits longer for what is never told', async () => {
  run({});
  // Bound before the spy replaces it; otherwise the mock would call itself without end.
  const delay = timers.delay.bind(timers);
  // Stretches short delays to a second, so a wait counted in rounds instead of time would become
  // much longer.
  vi.spyOn(timers, 'delay').mockImplementation((ms) => delay(Math.max(ms, 1000)));
  const reply = { code: GAME_CODE.SUCCESS };
  const row = { spends: true, tells: () => () => false };
  const goOn = vi.fn();
  void telling<'logic/card/CardLevelUp'>(row, { cardId: 1 }, () => false)(reply)!.then(goOn);
  await play(4);
  expect(goOn).not.toHaveBeenCalled();
  await play(3);
  // The wait ends by itself between 4 and 7, although the check has stayed false.
  expect(goOn).toHaveBeenCalledWith(true);
});
