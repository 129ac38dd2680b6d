/**
 * Each test file that imports this gets a browser and game servers of its own. Pages that a test opens close when it
 * ends.
 */
import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, inject } from 'vitest';
import { openBrowser } from '../../tools/browser';
import { serveBuild } from '../../tools/servePages';
import { standInServers } from '../../tools/standInServers';
import { PATIENCE_MS } from './patience';
import { Player } from './player';

export let browser: Browser;
/** Where the page is served. */
export let address: string;
let stopServing: () => Promise<void>;
let contexts: BrowserContext[] = [];
/** The players whom the running test has opened. */
export let players: Player[] = [];

beforeAll(async () => {
  browser = await openBrowser();
  // At noon the arena is open.
  ({ address, close: stopServing } = await serveBuild(inject('outDir'), standInServers({ hour: 12 })));
});
afterEach(async () => {
  await Promise.all(contexts.map((context) => context.close()));
  [contexts, players] = [[], []];
});
afterAll(async () => {
  await browser.close();
  await stopServing();
});

/** An empty page on a device of its own: nothing is remembered from others. */
export async function openPage(options: BrowserContextOptions = {}, within = browser): Promise<Page> {
  const context = await within.newContext({ viewport: { width: 800, height: 360 }, ...options });
  context.setDefaultTimeout(PATIENCE_MS);
  contexts.push(context);
  return context.newPage();
}

/** Without a graphics card nearly all of a page's time goes into its pixels, and few tests look at any. */
function drawNothing(): void {
  for (const { prototype } of [WebGLRenderingContext, WebGL2RenderingContext])
    prototype.drawElements = prototype.drawArrays = () => {};
}

interface PlayerOptions extends BrowserContextOptions {
  /** The page's address, if it isn't `address`. */
  at?: string;
  isDrawn?: boolean;
}

export async function openPlayer({ at = address, isDrawn, ...device }: PlayerOptions = {}): Promise<Player> {
  // Players who are opened at the same time keep the order in which the test asked for them.
  const seat = players.length++;
  const page = await openPage(device);
  if (!isDrawn) await page.addInitScript(drawNothing);
  const player = await Player.open(page, at, device.hasTouch);
  players[seat] = player;
  return player;
}
