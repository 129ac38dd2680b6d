import type { TestProject } from 'vitest/node';
import { buildPages, serveBuild } from '../../tools/servePages';
import { standInServers } from '../../tools/standInServers';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
    /** Where the built page lies, for tests that serve it with servers of their own. */
    outDir: string;
  }
}

/** The page as players get it, apart from `globalThis.dev`, on the same port as the stand-in servers. */
export default async function servePage(project: TestProject) {
  const outDir = await buildPages('browser-tests');
  // At noon the arena is open.
  const { address, close } = await serveBuild(outDir, standInServers({ hour: 12 }));
  project.provide('address', address);
  project.provide('outDir', outDir);
  return close;
}
