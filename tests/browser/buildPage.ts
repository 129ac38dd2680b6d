import type { TestProject } from 'vitest/node';
import { buildPages } from '../../tools/servePages';

declare module 'vitest' {
  export interface ProvidedContext {
    /** Where the built page lies: each file of tests serves it with game servers of its own. */
    outDir: string;
  }
}

/** The page as players get it, apart from the gallery and `globalThis.dev`. */
export default async function buildPage(project: TestProject) {
  project.provide('outDir', await buildPages('browser-tests'));
}
