/**
 * `npm run tour [feature or screen …]`: the picture of every example, and contact sheets to look at many at once.
 * `SIZE=844x390` before it takes them as a phone shows them, and `CUTOUT=47` as one whose camera takes a strip away.
 */
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import type { Example } from '../src/gallery/examples';
import { openBrowser, watchErrors } from './browser';
import { type Pages, serveGames } from './servePages';
import { root } from './setup.mjs';

const { SIZE = '1600x720', CUTOUT = '0' } = process.env;
const FOLDER = join(root, '.cache/tour', CUTOUT === '0' ? SIZE : `${SIZE}-cutout`);
const [width = 0, height = 0] = SIZE.split('x').map(Number);
const SCREEN = { width, height };
/** Some texts depend on the device. */
const PHONE = {
  hasTouch: true,
  userAgent: 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0 Mobile Safari/537.36',
};
const DEVICE = height < 500 ? PHONE : {};
const SHEET = { columns: 2, rows: 4, width: 2000 };
/** Until a screen has stopped moving in. */
const SETTLE_MS = 800;
/** On a machine that has much else to do. */
const LONGEST_WAIT_MS = 120_000;
/** Games that are looked at side by side, since a picture is mostly waiting. */
const GAMES = 4;
/** Run before each page: nothing is remembered, and it draws ten times a second, or drawing would take all the time. */
const PREPARE = `{
  localStorage.clear();
  const draw = requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (frame) => setTimeout(() => draw(frame), 80);
}`;

type Named = Pick<Example, 'name' | 'feature'>;
const fileOf = (name: string) => join(FOLDER, `${name}.png`);

async function listExamples(browser: Browser, address: string): Promise<Named[]> {
  const page = await browser.newPage();
  await page.goto(`${address}gallery.html`);
  await page.waitForFunction('globalThis.galleryReady', null, { timeout: LONGEST_WAIT_MS });
  const examples = await page.evaluate<Named[]>('loadExamples().then((all) => JSON.parse(JSON.stringify(all)))');
  await page.close();
  return examples;
}

/** Phones keep as much free on the other side, however they are turned. */
async function keepClear(page: Page): Promise<void> {
  const tools = await page.context().newCDPSession(page);
  const insets = { left: Number(CUTOUT), right: Number(CUTOUT) };
  await tools.send('Emulation.setSafeAreaInsetsOverride', { insets });
}

/** Gives what went wrong on the way. A context keeps the scripts that its pages have loaded, and nothing else. */
async function takePicture(context: BrowserContext, address: string, { feature, name }: Named): Promise<string[]> {
  const page = await context.newPage();
  const errors = watchErrors(page);
  await keepClear(page);
  const isTrue = (wanted: string) => page.waitForFunction(wanted, null, { timeout: LONGEST_WAIT_MS });
  await page.goto(`${address}gallery.html?form=${name}&feature=${feature}`);
  await isTrue('globalThis.galleryReady').catch(() => errors.push('It never got ready.'));
  // A screen shows before the pictures of its cells are there.
  await isTrue('!dev.assets.isLoading').catch(() => errors.push('It never stopped loading.'));
  await page.waitForTimeout(SETTLE_MS);
  await page.screenshot({ path: fileOf(name) });
  await page.close();
  return errors;
}

async function layOutSheet(browser: Browser, examples: readonly Named[], path: string): Promise<void> {
  const figure = ({ feature, name }: Named) =>
    `<div>${feature} · ${name}<img width="100%" src="data:image/png;base64,${readFileSync(fileOf(name), 'base64')}"></div>`;
  const grid = `display: grid; grid-template-columns: repeat(${SHEET.columns}, 1fr); gap: 8px`;
  const page = await browser.newPage({ viewport: { width: SHEET.width, height: 1 } });
  await page.setContent(`<body style="${grid}; font: 20px sans-serif">${examples.map(figure).join('')}`);
  await page.screenshot({ path, fullPage: true });
  await page.close();
}

async function tour(browser: Browser, wanted: readonly string[]): Promise<boolean> {
  const isWanted = ({ feature, name }: Named) =>
    [feature, name, name.split('.')[0]!].some((one) => wanted.includes(one));
  const games = await serveGames(GAMES);
  const examples = (await listExamples(browser, games[0]!.address)).filter((one) => !wanted.length || isWanted(one));
  if (!examples.length) console.error(`No example belongs to ${wanted.join(', ')}.`);
  let isClean = examples.length > 0;
  const queue = [...examples];
  const look = async ({ address, forget }: Pages) => {
    // One of its own for each: a browser draws all of its pages in a single process.
    const own = await openBrowser();
    const context = await own.newContext({ viewport: SCREEN, ...DEVICE });
    await context.addInitScript(PREPARE);
    for (let example = queue.shift(); example; example = queue.shift()) {
      forget();
      const errors = await takePicture(context, address, example);
      console.log([`${errors.length ? '✗' : '✓'} ${fileOf(example.name)}`, ...errors].join('\n    '));
      isClean &&= !errors.length;
    }
    await own.close();
  };
  await Promise.all(games.map(look));
  await Promise.all(games.map((game) => game.close()));
  for (let sheet = 1; examples.length; sheet++) {
    await layOutSheet(browser, examples.splice(0, SHEET.columns * SHEET.rows), fileOf(`sheet-${sheet}`));
    console.log(fileOf(`sheet-${sheet}`));
  }
  return isClean;
}

rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER, { recursive: true });
const browser = await openBrowser();
const isClean = await tour(browser, process.argv.slice(2)).finally(() => browser.close());
process.exit(isClean ? 0 : 1);
