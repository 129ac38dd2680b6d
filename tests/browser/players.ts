/** Who imports this has a browser for his file; every test's players leave when it ends. */
import type { Browser, BrowserContextOptions } from 'playwright-core';
import { afterAll, afterEach, beforeAll, inject } from 'vitest';
import { openBrowser } from '../../tools/browser';
import { Player } from './player';

let browser: Browser;
/** Those of the running test. */
export const players: Player[] = [];

beforeAll(async () => {
  browser = await openBrowser();
});
afterEach(() => Promise.all(players.splice(0).map((player) => player.leave())));
afterAll(() => browser.close());

export async function openPlayer(options?: BrowserContextOptions): Promise<Player> {
  const player = await Player.open(browser, inject('address'), options);
  players.push(player);
  return player;
}
