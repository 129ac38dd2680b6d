import { defineConfig } from 'vitest/config';

/** Tests of the built page in a real browser. `globalSetup` serves the page and the stand-in servers. */
export default defineConfig({
  root: import.meta.dirname,
  test: {
    include: ['*.test.ts'],
    globalSetup: './servePage.ts',
    testTimeout: 240_000,
    hookTimeout: 120_000,
    fileParallelism: false,
  },
});
