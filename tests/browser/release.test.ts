/** The release as an operator makes and serves it: on a plain file server, with the hall somewhere else. */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname } from 'node:path';
import type { Browser } from 'playwright-core';
import { build, type Plugin } from 'vite';
import { afterAll, beforeAll, expect, inject, test, vi } from 'vitest';
import type { Point } from '../../src/engine';
import { openBrowser, watchErrors } from '../../tools/browser';
import { root } from '../../tools/setup.mjs';
import { Player } from './player';

const FOLDER = `${root}/.cache/release-test`;
const UPDATE = `${root}/.cache/release-update`;
const PATH = '/games/kitchen/';
const TYPES: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' };
const OLDER_BROWSER = `
  for (const name of ['findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with']) delete Array.prototype[name];
  delete globalThis.structuredClone;
  delete HTMLScriptElement.supports;`;

const served: string[] = [];
/** It lets browsers keep every file for an hour. */
const files = createServer(async ({ url = '' }, response) => {
  const name = url.startsWith(PATH) ? url.slice(PATH.length) || 'index.html' : 'outside';
  const body = await readFile(`${FOLDER}/${name}`).catch(() => null);
  if (!body) return response.writeHead(404).end();
  served.push(name);
  response.writeHead(200, { 'content-type': TYPES[extname(name)] ?? '', 'cache-control': 'max-age=3600' }).end(body);
});
let sandbox: ChildProcess;
let browser: Browser;

/** Two screens tell the release that they are of: all that an update changes. */
async function buildRelease(outDir: string, hall: string, release: string): Promise<void> {
  const operator: Plugin = {
    name: 'enters-the-hall',
    enforce: 'pre',
    transform(code, id) {
      if (id.endsWith('/startup/env.ts')) return code.replace("= '/hall'", `= '${hall}'`);
      const screen = /\/(Bag|Task)Form\.prefab\.ts$/.exec(id)?.[1];
      return screen ? `${code}\nconsole.log('${screen} of the ${release} release');` : null;
    },
  };
  await build({ root, logLevel: 'warn', plugins: [operator], build: { outDir, emptyOutDir: true } });
}

beforeAll(async () => {
  sandbox = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts', '--port', '0'], { cwd: root });
  const [hall] = /http:\S+/.exec(String(await once(sandbox.stdout!, 'data')))!;
  vi.stubEnv('NODE_ENV', 'production');
  await buildRelease(FOLDER, hall, 'first');
  await buildRelease(UPDATE, hall, 'second');
  await once(files.listen(0, '127.0.0.1'), 'listening');
  browser = await openBrowser();
}, 240_000);

afterAll(async () => {
  sandbox.kill();
  await browser.close();
  files.close();
});

type Button = 'login' | 'agree' | 'start' | 'bag' | 'closeBag' | 'task' | 'sure';

/** The release does not tell where its buttons are; the tests' own build does. */
async function findButtons(): Promise<Record<Button, Point>> {
  const scout = await Player.open(browser, inject('address'));
  const login = await scout.whereIs('loginBtn');
  await scout.logIn('demo');
  await scout.sees('灶台一区');
  const [agree, start] = [await scout.whereIs('agreementBtn'), await scout.whereIs('startGameBtn')];
  await scout.tap('agreementBtn');
  await scout.startGame();
  const [bag, task] = [await scout.whereIs('背包'), await scout.whereIs('任务')];
  await scout.tap('背包');
  const closeBag = await scout.whereIs('closeBtn');
  await scout.tap('closeBtn');
  await scout.page.evaluate(() => void dev.assets.loadCode(() => Promise.reject()).catch(() => {}));
  const sure = await scout.whereIs('sureBtn');
  await scout.leave();
  return { login, agree, start, bag, closeBag, task, sure };
}

/** As a new build does with changed tables: another name, and the old file is gone. */
function updateTables(): string {
  const manifest = JSON.parse(readFileSync(`${UPDATE}/content/manifest.json`, 'utf8'));
  const tables = manifest.files['config/game/data'];
  const url = 'config/game/data-updated.bin';
  renameSync(`${UPDATE}/content/${tables.url}`, `${UPDATE}/content/${url}`);
  tables.url = url;
  writeFileSync(`${UPDATE}/content/manifest.json`, JSON.stringify(manifest));
  return `content/${url}`;
}

test('holds nothing that is for developers', () => {
  expect(readdirSync(FOLDER).sort()).toEqual(['assets', 'content', 'index.html']);
  const scripts = readdirSync(`${FOLDER}/assets`).filter((name) => name.endsWith('.js'));
  const forDevelopers = /KitPage|loadExamples|examples\.ts|shownTexts/;
  expect(scripts.filter((name) => forDevelopers.test(readFileSync(`${FOLDER}/assets/${name}`, 'utf8')))).toEqual([]);
});

test('an update renames what it changes, and nothing else', () => {
  const scriptsOf = (folder: string) => readdirSync(`${folder}/assets`).filter((name) => name.endsWith('.js'));
  const before = scriptsOf(FOLDER);
  expect(before.length).toBeLessThan(80);
  const renamed = scriptsOf(UPDATE).filter((name) => !before.includes(name));
  expect(renamed.map((name) => name.split('-')[0])).toEqual(['bag', 'task']);
});

test('whoever has the page open plays on through an update, and without the old files is led to the new ones', async () => {
  const buttons = await findButtons();
  const page = await browser.newPage({ viewport: { width: 800, height: 360 } });
  page.setDefaultTimeout(60_000);
  // Later he gets a newer browser.
  await page.addInitScript(`if (!localStorage.isNewer) { ${OLDER_BROWSER} }`);
  const errors = watchErrors(page);
  const tap = (button: Button) => page.mouse.click(buttons[button].x, buttons[button].y);
  const logs = (text: string) => page.waitForEvent('console', (line) => line.text().endsWith(text));
  /** For what is still on its way in. */
  const tapUntil = async (button: Button, event: Promise<unknown>) => {
    do await tap(button);
    while (!(await Promise.race([event, page.waitForTimeout(1500)])));
  };
  // The list of groups is fetched as soon as the hall has let the player in.
  const isAdmitted = () => page.waitForRequest(/\/group-/);

  await page.goto(`http://127.0.0.1:${(files.address() as AddressInfo).port}${PATH}`);
  await page.locator('input[autocomplete=username]').fill('demo', { force: true });
  await page.locator('input[autocomplete=current-password]').fill('demo', { force: true });
  await Promise.all([isAdmitted(), tap('login')]);
  await tap('agree');
  await Promise.all([logs('/TownForm'), tap('start')]);

  const newTables = updateTables();
  cpSync(UPDATE, FOLDER, { recursive: true });
  // The bar of currencies comes when the bag is up.
  const isBagUp = logs('/CurrencyView');
  await tapUntil('bag', logs('Bag of the first release'));
  await isBagUp;
  await page.waitForTimeout(2000);
  await tap('closeBag');
  expect(errors).toEqual([]);

  rmSync(FOLDER, { recursive: true });
  cpSync(UPDATE, FOLDER, { recursive: true });
  await page.evaluate('localStorage.isNewer = true');
  await tapUntil('task', logs('/TaskForm未加载!'));
  await tapUntil('sure', isAdmitted());
  errors.length = 0;
  await Promise.all([logs('/TownForm'), tap('start')]);
  await tapUntil('task', logs('Task of the second release'));
  expect(served).toContain(newTables);
  expect(errors).toEqual([]);
}, 300_000);
