import { gzipSync } from 'node:zlib';
import type { Page } from 'playwright-core';
import { build, preview, type Rolldown } from 'vite';
import type { Resident } from '../../sandbox/room/residents';
import { Player } from '../../tests/browser/player';
import { openBrowser, saveData } from '../browser';
import { root } from '../setup.mjs';
import { standInServers } from '../standInServers';
import { median, ms, type Row } from './measure';

const MAX_FRAME_MS = 3;
const MAX_SCRIPT_KB = 600;
const FRAMES = 300;
/** The files of battles and of screens that aren't needed on the way into the town. `dev` needs the battle's digest. */
const FEATURE =
  /\/src\/(scene\/battle\/(?!control\/digest)|form\/(?!welcome|login|tips|town|base|group|notice)\w+\/\w+Fo?ro?m\.ts)/;

/** So many walkers that they fill a line of the town with the player. All are in his sight, and half have a pet. */
const CROWD = Array.from(
  { length: 49 },
  (_, i): Resident => ({
    roleName: `路人${i}`,
    sirdarId: 1 + (i % 2),
    exp: 500 * i,
    home: [300 + 20 * i, 80 + ((i * 37) % 160)],
    look: { petId: i % 2 },
    restMs: 0,
  }),
);

type Timed = { scriptTimes: number[] };

/** Runs in the page before its own scripts. A frame's time includes the messages that came since the last frame. */
const TIME_SCRIPTS = `{
  // The loader of these tools adds calls of __name to functions that are sent to the page.
  globalThis.__name = (fn) => fn;
  performance.setResourceTimingBufferSize(5000);
  globalThis.scriptTimes = [];
  let spent = 0;
  const timed = (run) => function (...args) {
    const begun = performance.now();
    run.apply(this, args);
    spent += performance.now() - begun;
  };
  const onMessage = Object.getOwnPropertyDescriptor(WebSocket.prototype, 'onmessage');
  Object.defineProperty(WebSocket.prototype, 'onmessage', { set(run) { onMessage.set.call(this, run && timed(run)); } });
  const nextFrame = requestAnimationFrame;
  globalThis.requestAnimationFrame = (run) => nextFrame((now) => {
    timed(run)(now);
    if (globalThis.hasDrawn) scriptTimes.push(spent), spent = 0;
    globalThis.hasDrawn = false;
  });
}`;

/** Times the town as players get it, with a full line. */
export async function town(): Promise<Row[]> {
  const outDir = `${root}/.cache/town-bench`;
  const options = { root, logLevel: 'warn', build: { outDir, emptyOutDir: true } } as const;
  const { output } = (await build({ ...options, mode: 'test' })) as Rolldown.RolldownOutput;
  const plugins = [standInServers({ residents: CROWD })];
  const server = await preview({ ...options, preview: { port: 0, host: '127.0.0.1' }, plugins });
  const browser = await openBrowser();
  try {
    // A small canvas, since the time of the graphics card is not measured.
    const page = await browser.newPage({ viewport: { width: 400, height: 180 } });
    const player = await Player.open(page, server.resolvedUrls!.local[0]!);
    await player.page.addInitScript(TIME_SCRIPTS);
    // Nobody waits for scripts that are read ahead.
    await saveData(player.page);
    await player.reload();
    await player.enterTown('demo');
    await player.page.waitForFunction(
      (count) => dev.game.root.findComponents('PlayerView').length > count,
      CROWD.length,
      {
        timeout: 120_000,
      },
    );
    return [...(await scriptRows(player.page, output)), await frameRow(player.page)];
  } finally {
    await browser.close();
    await server.close();
  }
}

async function scriptRows(page: Page, output: Rolldown.RolldownOutput['output']): Promise<Row[]> {
  const addresses = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  const scripts = output
    .filter((file) => file.type === 'chunk')
    .filter(({ fileName }) => addresses.some((address) => address.endsWith(fileName)));
  const kB = scripts.reduce((sum, { code }) => sum + gzipSync(code).length, 0) / 1000;
  const features = scripts
    .flatMap(({ moduleIds }) => moduleIds)
    .filter((id) => FEATURE.test(id))
    .map((id) => id.split('/').at(-1));
  return [
    {
      what: 'script loaded up to the town, compressed',
      ours: `${Math.round(kB)} kB`,
      beside: `of ${MAX_SCRIPT_KB} kB`,
      ratio: kB / MAX_SCRIPT_KB,
      limit: 1,
    },
    { what: 'feature screens and battle code in it', ours: features.join(', ') || 'none' },
  ];
}

async function frameRow(page: Page): Promise<Row> {
  await page.evaluate(`dev.game.on('after-draw', () => (globalThis.hasDrawn = true))`);
  for (let turn = 1; turn <= FRAMES / 30; turn++) {
    const key = turn % 2 ? 'd' : 'a';
    await page.keyboard.down(key);
    await page.waitForFunction(`scriptTimes.length >= ${turn * 30}`, null, { polling: 50 });
    await page.keyboard.up(key);
  }
  const time = median(await page.evaluate(() => (globalThis as unknown as Timed).scriptTimes));
  return {
    what: `script time of a frame in the town, ${CROWD.length + 1} players walking`,
    ours: `${ms(time)}, ${await page.evaluate(() => dev.game.stats.drawCalls)} draw calls`,
    beside: `of ${ms(MAX_FRAME_MS)}`,
    ratio: time / MAX_FRAME_MS,
    limit: 1,
  };
}
