import { defineConfig } from 'vitest/config';
import { PATIENCE_MS } from './patience.ts';

/** Tests of the built page in a real browser. */
export default defineConfig({
  root: import.meta.dirname,
  test: {
    include: ['*.test.ts'],
    globalSetup: './buildPage.ts',
    // The limit of all tests: a slow machine takes its time, and a fault ends by `PATIENCE_MS`.
    testTimeout: 1_200_000,
    hookTimeout: 1_200_000,
    expect: { poll: { timeout: PATIENCE_MS } },
    // Few workers at once, since each of them also runs a browser.
    maxWorkers: '40%',
  },
});
