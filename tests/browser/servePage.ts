import { build, preview } from 'vite';
import type { TestProject } from 'vitest/node';
import { root } from '../../tools/setup.mjs';
import { standInServers } from '../../tools/standInServers';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
  }
}

/** The page as players get it, apart from `globalThis.dev`, on the same port as the stand-in servers. */
export default async function servePage(project: TestProject) {
  const outDir = `${root}/.cache/browser-tests`;
  await build({ root, mode: 'test', logLevel: 'warn', build: { outDir, emptyOutDir: true } });
  const server = await preview({
    root,
    logLevel: 'warn',
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
    // At noon the arena is open.
    plugins: [standInServers({ hour: 12 })],
  });
  project.provide('address', server.resolvedUrls!.local[0]!);
  return () => server.close();
}
