import { build, type Plugin, preview } from 'vite';
import type { TestProject } from 'vitest/node';
import { root } from '../../tools/setup.mjs';
import { standInServers } from '../../tools/standInServers';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
  }
}

const outDir = `${root}/.cache/browser-tests`;

/** The page that the tests have built, on a port of its own with these stand-in servers. */
export async function serveBuild(servers: Plugin): Promise<{ address: string; close(): Promise<void> }> {
  const server = await preview({
    root,
    logLevel: 'warn',
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
    plugins: [servers],
  });
  return { address: server.resolvedUrls!.local[0]!, close: () => server.close() };
}

/** The page as players get it, apart from `globalThis.dev`, on the same port as the stand-in servers. */
export default async function servePage(project: TestProject) {
  await build({ root, mode: 'test', logLevel: 'warn', build: { outDir, emptyOutDir: true } });
  // At noon the arena is open.
  const { address, close } = await serveBuild(standInServers({ hour: 12 }));
  project.provide('address', address);
  return close;
}
