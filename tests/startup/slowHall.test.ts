/*
 * Lets a player log in through a hall whose HTTP answers are held back on the device's clock. He
 * taps whenever the start button is free, and any tip he is shown on the way counts as a failure,
 * even if he gets in afterwards.
 */
import { expect, it } from 'vitest';
import { device } from '../../src/engine/headless';
import { amiss, pressStart, startPage } from '../net/wholeGame';
import { openLoggedOut, type Session } from '../play/openAs';

/** Each answer of the hall takes so many seconds; the game's other servers are as quick as ever. */
async function openAtSlowHall(seconds: number): Promise<Session> {
  const me = await openLoggedOut();
  const { line } = me;
  // Kept before the method is replaced below, or the new one would call itself without end.
  const createHttp = line.createHttp.bind(line);
  const delayed = <T>(value: T) =>
    new Promise<T>((resolve) => void device().clock.after(seconds * 1000, () => resolve(value)));
  line.createHttp = () => {
    const http = createHttp();
    return {
      fetch(request) {
        const { response, cancel } = http.fetch(request);
        // Only answers are delayed: a failed request passes on its error at once, and cancelling
        // still reaches the real request.
        return { response: response.then(delayed), cancel };
      },
    };
  };
  return me;
}

it.each([5, 12])('a player who taps again and again gets in at a hall that takes %i s for each answer', async (s) => {
  const me = await startPage(() => openAtSlowHall(s));
  const told = new Set<string>();
  // Ends once nothing is amiss; otherwise 60 rounds with 3 s of waiting in each are the limit.
  for (let i = 0; i < 60 && amiss(me).length; i++) {
    if (me.findAll('startGameBtn').length && !me.screens().includes('BaseTips')) await pressStart(me);
    await me.wait(3);
    for (const text of me.findAll('descLabel')) told.add(me.texts(text).join());
  }
  expect({ amiss: amiss(me), told: [...told], faults: me.faults() }).toEqual({ amiss: [], told: [], faults: [] });
});
