/** Serves the built pages, with gallery and `dev`, and stand-in servers on the same port, for tests and pictures. */
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { build, type Plugin, preview } from 'vite';
import { buildContent } from './content/build';
import { root } from './setup.mjs';
import { standInServers } from './standInServers';

/** Builds the pages and returns their folder. Each user has a name for his own, so that two builds don't mix. */
export async function buildPages(name: string, mode = 'test'): Promise<string> {
  const outDir = join(root, '.cache', name);
  await build({ root, mode, logLevel: 'warn', build: { outDir, emptyOutDir: true } });
  return outDir;
}

/** Serves a built folder on a free port. */
export async function serveBuild(
  outDir: string,
  servers: Plugin,
): Promise<{ address: string; close(): Promise<void> }> {
  const server = await preview({
    root,
    logLevel: 'warn',
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
    plugins: [servers],
  });
  return { address: server.resolvedUrls!.local[0]!, close: () => server.close() };
}

export interface Pages {
  address: string;
  /** Starts the stand-in servers anew, as if nobody had played. */
  forget(): void;
  close(): Promise<void>;
}

/** Serves the pages with fresh content, for tools that take pictures. */
export async function servePages(): Promise<Pages> {
  const { games } = await serveGames(1);
  return games[0]!;
}

/** Serves the pages several times, each with servers of its own. Their folder is removed when the tool ends. */
export async function serveGames(count: number): Promise<{ games: Pages[]; outDir: string }> {
  await buildContent();
  const outDir = await buildPages(`pages-${process.pid}`);
  process.on('exit', () => rmSync(outDir, { recursive: true, force: true }));
  const serveOne = async () => {
    const servers = standInServers();
    return { ...(await serveBuild(outDir, servers)), forget: servers.forget };
  };
  return { games: await Promise.all(Array.from({ length: count }, serveOne)), outDir };
}
