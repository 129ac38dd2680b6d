/**
 * `npm run tour` takes a picture of every example into `.cache/tour/`, and makes contact sheets of them.
 * `npm run tour MailForm BagForm.gem shop` takes only these: all states of a screen, one state, or a whole feature.
 * `SIZE=844x390` before it shows them as on a phone, and `CUTOUT=47` as on one whose camera takes a strip away.
 */
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import type { Example } from '../src/gallery/examples';
import { openBrowser, watchErrors } from './browser';
import { LONGEST_WAIT_MS, photograph, prepareForPhotographs } from './photograph';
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
/** Games that run side by side, since taking a picture is mostly waiting. */
const GAMES = 4;
/** This screen is shown behind the pop-ups, as players see them. */
const TOWN = { feature: 'town', name: 'TownForm' };

type Named = Pick<Example, 'name' | 'feature'>;
const fileOf = (name: string) => join(FOLDER, `${name}.png`);

async function openContext(browser: Browser): Promise<BrowserContext> {
  const context = await browser.newContext({ viewport: SCREEN, ...DEVICE });
  await prepareForPhotographs(context);
  return context;
}

async function listExamples(context: BrowserContext, address: string): Promise<Named[]> {
  const page = await context.newPage();
  await page.goto(`${address}gallery.html`);
  await page.waitForFunction('globalThis.galleryReady', null, { timeout: LONGEST_WAIT_MS });
  const examples = await page.evaluate<Named[]>('loadExamples().then((all) => JSON.parse(JSON.stringify(all)))');
  await page.close();
  return examples;
}

/** Phones keep the same width free on both sides, however they are turned, and 21 pixels for their home line. */
async function keepClear(page: Page): Promise<void> {
  const tools = await page.context().newCDPSession(page);
  const insets = { left: Number(CUTOUT), right: Number(CUTOUT), bottom: CUTOUT === '0' ? 0 : 21 };
  await tools.send('Emulation.setSafeAreaInsetsOverride', { insets });
}

interface Tab {
  page: Page;
  errors: string[];
}

async function openTab(context: BrowserContext): Promise<Tab> {
  const page = await context.newPage();
  await keepClear(page);
  return { page, errors: watchErrors(page) };
}

/** Returns the errors that occurred. All pictures of a browser share a tab, since a new one costs seconds. */
async function takePicture({ page, errors }: Tab, address: string, file: string): Promise<string[]> {
  await page.goto(address);
  await page
    .waitForFunction('globalThis.galleryReady', null, { timeout: LONGEST_WAIT_MS })
    .then(() => photograph(page, file))
    .catch((error) => errors.push(`It never got ready: ${error}`));
  const own = errors.splice(0);
  // The servers start anew before the next picture. This game would complain of that.
  await page.goto('about:blank');
  errors.length = 0;
  return own;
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
    !wanted.length || [feature, name, name.split('.')[0]!].some((one) => wanted.includes(one));
  const { games, outDir } = await serveGames(GAMES);
  const { address } = games[0]!;
  const context = await openContext(browser);
  const examples = (await listExamples(context, address)).filter(isWanted);
  if (!examples.length)
    console.error(
      `No example is called ${wanted.join(', ')}. Name a feature, a screen or an example: bag, BagForm, BagForm.weapon.`,
    );
  const pageOf = ({ feature, name }: Named) => `gallery.html?form=${name}&feature=${feature}`;
  for (const error of await takePicture(await openTab(context), address + pageOf(TOWN), join(outDir, 'town.png')))
    console.error(error);
  let isClean = examples.length > 0;
  const queue = [...examples];
  const look = async ({ address, forget }: Pages) => {
    // Each game has a browser of its own, since a browser draws all of its pages in a single process.
    const own = await openBrowser();
    const tab = await openTab(await openContext(own));
    for (let example = queue.shift(); example; example = queue.shift()) {
      forget();
      const errors = await takePicture(tab, `${address}${pageOf(example)}&behind=town.png`, fileOf(example.name));
      console.log([`${errors.length ? '✗' : '✓'} ${fileOf(example.name)}`, ...errors].join('\n    '));
      isClean &&= !errors.length;
    }
    await own.close();
  };
  await Promise.all(games.slice(0, examples.length).map(look));
  await Promise.all(games.map((game) => game.close()));
  for (let sheet = 1; examples.length > 1; sheet++) {
    const path = fileOf(['sheet', ...wanted.slice(0, 1), sheet].join('-'));
    await layOutSheet(browser, examples.splice(0, SHEET.columns * SHEET.rows), path);
    console.log(path);
  }
  return isClean;
}

const wanted = process.argv.slice(2);
// A tour of some screens keeps the other pictures, at which somebody may be looking.
if (!wanted.length) rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER, { recursive: true });
const browser = await openBrowser();
const isClean = await tour(browser, wanted).finally(() => browser.close());
process.exit(isClean ? 0 : 1);
