/** The page and the stand-in servers on one port, with the content kept up to date. */
import { spawn } from 'node:child_process';
import { rmSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { createServer } from 'vite';
import { optionsOf, SWITCHES } from '../sandbox/switches';
import { buildContent } from './content/build';
import { root } from './setup.mjs';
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
/** Not even `--fresh` takes this away: it is somebody's work. */
const EDITS = '.edits';
const file = join(root, ACCOUNTS);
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
  plugins: [standInServers({ ...optionsOf(values), file, edits: join(root, EDITS) })],
});
await vite.listen();

/** In a process of its own: this one keeps to the sources that it has read. */
const rebuild = () =>
  new Promise((resolve) => {
    const options = { cwd: root, stdio: 'inherit' } as const;
    spawn(process.execPath, ['--import', 'tsx', 'tools/content/build.ts'], options).on('close', resolve);
  });
let built: Promise<unknown> = Promise.resolve();
vite.watcher.add('content').on('all', (_event, path) => {
  // Not what the build itself writes, or it would never end.
  if (!resolve(path).startsWith(join(root, 'content/'))) return;
  built = built.then(rebuild).then(() => vite.ws.send({ type: 'full-reload' }));
});

const url = vite.resolvedUrls?.local[0] ?? vite.resolvedUrls?.network[0];
console.log(`\n  厨灶守城: open ${url}\n  All parts of its screens: ${url}gallery.html\n`);

const close = async () => {
  await vite.close();
  process.exit(0);
};
process.on('SIGINT', close).on('SIGTERM', close);
