/** Serves the pages and the stand-in servers on one port, and keeps the content up to date. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { createServer } from 'vite';
import { optionsOf, SWITCHES } from '../sandbox/switches';
import { buildContent } from './content/build';
import { editorForOurPages } from './editorForOurPages';
import { beRunning, findRunning } from './running';
import { giveUp, root } from './setup.mjs';
import { standInServers } from './standInServers';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '5173' },
    /** Forgets the accounts of earlier runs. */
    fresh: { type: 'boolean', default: false },
    ...SWITCHES,
  },
});

const ACCOUNTS = '.accounts.json';
/** What was made in the editor. Even `--fresh` keeps it, since it is somebody's work. */
const EDITS = '.edits';
const file = join(root, ACCOUNTS);

const other = await findRunning(`${file}.lock`);
if (other)
  giveUp(`The game already runs in this folder, as process ${other.pid}: ${other.address || 'it is starting'}`);
const tellAddress = await beRunning(`${file}.lock`);
if (values.fresh) rmSync(file, { force: true });

await buildContent();
const vite = await createServer({
  clearScreen: false,
  logLevel: 'warn',
  server: {
    host: values.host,
    port: Number(values.port),
    fs: { deny: ['.env', '.env.*', '*.{crt,pem}', '**/.git/**', `${ACCOUNTS}*`] },
  },
  plugins: [editorForOurPages, standInServers({ ...optionsOf(values), file, edits: join(root, EDITS) })],
});
await vite.listen();

const waiting = new Set<string>();
let work: Promise<unknown> = Promise.resolve();
/** Runs tools one after the other, each in a new process, since this one keeps the sources that it has read. */
function runTool(path: string, done = () => {}): void {
  if (waiting.has(path)) return;
  waiting.add(path);
  work = work.then(async () => {
    waiting.delete(path);
    await once(spawn(process.execPath, ['--import', 'tsx', path], { cwd: root, stdio: 'inherit' }), 'close');
    done();
  });
}
const writeCalls = () => runTool('tools/writeCalls.ts');
const rebuild = () => runTool('tools/content/build.ts', () => vite.ws.send({ type: 'full-reload' }));

writeCalls();
vite.watcher.add('content').on('all', (_event, path) => {
  const isIn = (folder: string) => resolve(path).startsWith(join(root, folder));
  // Only the sources count. What the build writes elsewhere would start it again and again.
  if (isIn('content/')) rebuild();
  if (isIn('src/protocols/')) writeCalls();
  if (isIn('src/protocols/') || isIn('sandbox/'))
    console.log(`${relative(root, path)} has changed: the stand-in servers know of it after a new start`);
});

const url = vite.resolvedUrls?.local[0] ?? vite.resolvedUrls?.network[0] ?? '';
tellAddress(url);
console.log(`\n  厨灶守城: open ${url}\n  All parts of its screens: ${url}gallery.html\n`);

const close = async () => {
  await vite.close();
  process.exit(0);
};
process.on('SIGINT', close).on('SIGTERM', close);
