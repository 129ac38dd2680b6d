/** The release as an operator makes and serves it: on a plain file server, with the hall somewhere else. */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname } from 'node:path';
import type { Page, Request } from 'playwright-core';
import { build, type Plugin } from 'vite';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { hashOfMap } from '../../tools/scripts';
import { root } from '../../tools/setup.mjs';
import { Player } from './player';
import { openPage } from './players';

const FOLDER = `${root}/.cache/release-test`;
const UPDATE = `${root}/.cache/release-update`;
const PATH = '/games/kitchen/';
const TYPES: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' };
const OLDER_BROWSER = `
  for (const name of ['findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with']) delete Array.prototype[name];
  delete globalThis.structuredClone;
  delete HTMLScriptElement.supports;`;

const served: string[] = [];
/** The beginning of a file's name. Its next answer comes cut. */
let cut = '';
/** A file server that lets browsers keep every file for an hour. */
const files = createServer(async ({ url = '' }, response) => {
  const name = url.startsWith(PATH) ? url.slice(PATH.length) || 'index.html' : 'outside';
  const body = await readFile(`${FOLDER}/${name}`).catch(() => null);
  if (!body) return response.writeHead(404).end();
  served.push(name);
  const headers = { 'content-type': TYPES[extname(name)] ?? '', 'cache-control': 'max-age=3600' };
  const isCut = cut !== '' && name.startsWith(cut);
  if (isCut) cut = '';
  response.writeHead(200, { ...headers, 'content-security-policy': policyFor(String(body)) });
  response.end(isCut ? body.subarray(0, body.length / 2) : body);
});
let sandbox: ChildProcess;
let hall: string;

const [, POLICY = ''] = /^Content-Security-Policy: (.+)$/m.exec(readFileSync(`${root}/README.md`, 'utf8'))!;
let hashOf = hashOfMap;
/** The policy that the README names, for a page and its hall. The test's servers do without encryption. */
const policyFor = (page: string) =>
  POLICY.replace('https://hall.example', new URL(hall).origin).replace('wss:', 'ws:').replace('sha256-…', hashOf(page));

/** Added to the release, so that a `Player` finds the nodes of its page. */
const SIGHT = `
import { find, input, Label, view } from '../engine';
globalThis.dev = { find, game, input, Label, view };`;

/** Builds the release. Two screens log its name: an update changes nothing else. */
async function buildRelease(outDir: string, hall: string, release: string): Promise<void> {
  const operator: Plugin = {
    name: 'enters-the-hall',
    enforce: 'pre',
    transform(code, id) {
      if (id.endsWith('/src/env.ts')) return code.replace("= '/hall'", `= '${hall}'`);
      if (id.endsWith('/startup/browser.ts')) return code + SIGHT;
      const screen = /\/(Bag|Task)Form\.prefab\.ts$/.exec(id)?.[1];
      return screen ? `${code}\nconsole.log('${screen} of the ${release} release');` : null;
    },
  };
  // The maps tell one of the tests what is in the scripts.
  const maps = { sourcemap: 'hidden', rollupOptions: { checks: { sourcemapBroken: false } } } as const;
  await build({ root, logLevel: 'warn', plugins: [operator], build: { outDir, emptyOutDir: true, ...maps } });
}

beforeAll(async () => {
  sandbox = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts', '--port', '0'], { cwd: root });
  [hall] = /http:\S+/.exec(String(await once(sandbox.stdout!, 'data')))!;
  vi.stubEnv('NODE_ENV', 'production');
  await buildRelease(FOLDER, hall, 'first');
  await buildRelease(UPDATE, hall, 'second');
  await once(files.listen(0, '127.0.0.1'), 'listening');
});

afterAll(() => {
  sandbox.kill();
  files.close();
});

/** Changes the tables as a new build does: their file gets another name, and the old file is gone. */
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
  expect(readdirSync(FOLDER).sort()).toEqual(['assets', 'content', 'index.html', 'licences.txt']);
  const scripts = readdirSync(`${FOLDER}/assets`).filter((name) => name.endsWith('.js'));
  const forDevelopers = /KitPage|loadExamples|examples\.ts|shownTexts/;
  expect(scripts.filter((name) => forDevelopers.test(readFileSync(`${FOLDER}/assets/${name}`, 'utf8')))).toEqual([]);
});

test('names the licence of every package in its scripts, and of what has none of its own', () => {
  const licences = readFileSync(`${FOLDER}/licences.txt`, 'utf8');
  const maps = readdirSync(`${FOLDER}/assets`).filter((name) => name.endsWith('.js.map'));
  const sources = maps.flatMap((name) => JSON.parse(readFileSync(`${FOLDER}/assets/${name}`, 'utf8')).sources);
  const packages = new Set(sources.flatMap((path) => /.*node_modules\/((@[^/]+\/)?[^/]+)/.exec(path)?.[1] ?? []));
  expect([...packages]).toContain('pixi.js');
  expect([...packages].filter((name) => !licences.includes(`\n${name} `))).toEqual([]);
  // The owners of code that a package has taken over, of the font and of the sound font.
  for (const owner of ['Jean-loup Gailly', 'Adobe', 'Frank Wen']) expect(licences).toContain(owner);
});

test('an update renames what it changes, and nothing else', () => {
  const scriptsOf = (folder: string) => readdirSync(`${folder}/assets`).filter((name) => name.endsWith('.js'));
  const before = scriptsOf(FOLDER);
  expect(before.length).toBeLessThan(80);
  const renamed = scriptsOf(UPDATE).filter((name) => !before.includes(name));
  expect(renamed.map((name) => name.split('-')[0])).toEqual(['bag', 'task']);
});

const releaseAddress = () => `http://127.0.0.1:${(files.address() as AddressInfo).port}${PATH}`;
const openRelease = (page: Page) => Player.open(page, releaseAddress());

test.each([
  ['the policy that the README names', hashOfMap, []],
  ['the hash of an earlier release, by its older scripts', () => hashOfMap(''), [expect.stringContaining('inline')]],
])('starts under %s', async (_name, ownHash, blocked) => {
  onTestFinished(() => {
    hashOf = hashOfMap;
  });
  hashOf = ownHash;
  const player = await openRelease(await openPage());
  await player.logIn('demo');
  await player.tap('agreementBtn');
  await player.startGame();
  await player.tap('背包');
  await player.tap('closeBtn');
  expect(player.errors).toEqual(blocked);
});

test('a script that the browser keeps though it came cut is fetched anew by the link that reloads the page', async () => {
  const page = await openPage();
  cut = 'assets/first-';
  await page.goto(releaseAddress());
  const failure = page.getByText('游戏启动时出错');
  await failure.waitFor();
  await page.reload();
  await failure.waitFor();
  await page.getByRole('link', { name: '刷新页面' }).click();
  await page.locator('input[autocomplete=username]').waitFor({ state: 'attached' });
});

test('what a script needs is asked for together with it, not after it', async () => {
  const page = await openPage();
  await page.route(/\/(town|group)-.*js$/, () => {});
  const player = await openRelease(page);
  await Promise.all([page.waitForRequest(/\/common-.*js$/), player.logIn('demo')]);
});

test('whoever has the page open plays on through an update, and without the old files is led to the new ones', async () => {
  const page = await openPage();
  // The page begins in an old browser. The test sets `isNewer` later, as if the player had updated it.
  await page.addInitScript(`if (!localStorage.isNewer) { ${OLDER_BROWSER} }`);
  const logs = (text: string) => page.waitForEvent('console', (line) => line.text().endsWith(text));
  const underWay = new Set<Request>();
  page.on('request', (request) => underWay.add(request));
  for (const end of ['requestfinished', 'requestfailed'] as const)
    page.on(end as 'request', (one) => underWay.delete(one));

  const player = await openRelease(page);
  await player.logIn('demo');
  await player.tap('agreementBtn');
  await player.startGame();

  const newTables = updateTables();
  cpSync(UPDATE, FOLDER, { recursive: true });
  await Promise.all([logs('Bag of the first release'), player.tap('背包')]);
  await player.tap('closeBtn');
  await expect.poll(() => underWay.size).toBe(0);
  expect(player.errors).toEqual([]);

  rmSync(FOLDER, { recursive: true });
  cpSync(UPDATE, FOLDER, { recursive: true });
  await page.evaluate('localStorage.isNewer = true');
  await Promise.all([logs('/TaskForm未加载!'), player.tap('任务')]);
  // The list of groups is fetched as soon as the hall has let the player in.
  await Promise.all([page.waitForRequest(/\/group-/), player.tap('sureBtn')]);
  player.errors.length = 0;
  await player.startGame();
  await Promise.all([logs('Task of the second release'), player.tap('任务')]);
  expect(served).toContain(newTables);
  expect(player.errors).toEqual([]);
});
