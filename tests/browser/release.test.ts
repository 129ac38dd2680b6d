/** The release as an operator makes and serves it: on a plain file server, with the hall somewhere else. */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { build, type Plugin } from 'vite';
import { afterAll, beforeAll, expect, inject, test, vi } from 'vitest';
import type { Point } from '../../src/engine';
import { openBrowser, watchErrors } from '../../tools/browser';
import { root } from '../../tools/setup.mjs';
import { Player } from './player';

const FOLDER = `${root}/.cache/release-test`;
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

beforeAll(async () => {
  sandbox = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts', '--port', '0'], { cwd: root });
  const [hall] = /http:\S+/.exec(String(await once(sandbox.stdout!, 'data')))!;
  const operator: Plugin = {
    name: 'enters-the-hall',
    enforce: 'pre',
    transform: (code, id) => (id.endsWith('/startup/env.ts') ? code.replace("= '/hall'", `= '${hall}'`) : null),
  };
  vi.stubEnv('NODE_ENV', 'production');
  await build({ root, logLevel: 'warn', plugins: [operator], build: { outDir: FOLDER, emptyOutDir: true } });
  await once(files.listen(0, '127.0.0.1'), 'listening');
  browser = await openBrowser();
});

afterAll(async () => {
  sandbox.kill();
  await browser.close();
  files.close();
});

/** The release does not tell where its buttons are; the tests' own build does. */
async function findButtons(): Promise<Record<'login' | 'agree' | 'start', Point>> {
  const scout = await Player.open(browser, inject('address'));
  const login = await scout.whereIs('loginBtn');
  await scout.logIn('scout', 'secret');
  await scout.sees('灶台一区');
  const [agree, start] = [await scout.whereIs('agreementBtn'), await scout.whereIs('startGameBtn')];
  await scout.leave();
  return { login, agree, start };
}

const opens = (page: Page, form: string) => page.waitForEvent('console', (line) => line.text().endsWith(`/${form}`));

/** As a new build does with changed tables: another name, and the old file is gone. */
function updateTables(): string {
  const manifest = JSON.parse(readFileSync(`${FOLDER}/content/manifest.json`, 'utf8'));
  const tables = manifest.files['config/game/data'];
  const url = 'config/game/data-updated.bin';
  renameSync(`${FOLDER}/content/${tables.url}`, `${FOLDER}/content/${url}`);
  tables.url = url;
  writeFileSync(`${FOLDER}/content/manifest.json`, JSON.stringify(manifest));
  return `content/${url}`;
}

test('holds nothing that is for developers', () => {
  expect(readdirSync(FOLDER).sort()).toEqual(['assets', 'content', 'index.html']);
  const scripts = readdirSync(`${FOLDER}/assets`).filter((name) => name.endsWith('.js'));
  const forDevelopers = /KitPage|loadExamples|examples\.ts|shownTexts/;
  expect(scripts.filter((name) => forDevelopers.test(readFileSync(`${FOLDER}/assets/${name}`, 'utf8')))).toEqual([]);
});

test('leads an older browser from a sub-path into the town, and again after an update of the content', async () => {
  const buttons = await findButtons();
  const page = await browser.newPage({ viewport: { width: 800, height: 360 } });
  page.setDefaultTimeout(60_000);
  await page.addInitScript(OLDER_BROWSER);
  const errors = watchErrors(page);
  const address = `http://127.0.0.1:${(files.address() as AddressInfo).port}${PATH}`;
  const tap = ({ x, y }: Point) => page.mouse.click(x, y);
  // The list of groups is fetched as soon as the hall has let the player in.
  const isAdmitted = () => page.waitForRequest(/\/group-/);

  await page.goto(address);
  await page.locator('input[autocomplete=username]').fill('demo', { force: true });
  await page.locator('input[autocomplete=current-password]').fill('demo', { force: true });
  await Promise.all([isAdmitted(), tap(buttons.login)]);
  await tap(buttons.agree);
  await Promise.all([opens(page, 'TownForm'), tap(buttons.start)]);

  await page.goto('about:blank');
  const newTables = updateTables();
  await Promise.all([isAdmitted(), page.goto(address)]);
  await Promise.all([opens(page, 'TownForm'), tap(buttons.start)]);
  expect(served).toContain(newTables);
  expect(errors).toEqual([]);
}, 180_000);
