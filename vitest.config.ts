import { defineConfig } from 'vitest/config';
import { olderSyntax } from './tools/olderSyntax.ts';

export default defineConfig({
  plugins: [olderSyntax],
  test: {
    include: ['tests/**/*.test.ts'],
    exclude: ['tests/browser/**'],
    globalSetup: ['tests/buildContent.ts'],
    setupFiles: ['tests/sameEveryRun.ts'],
    // The client logs every screen that it opens.
    silent: 'passed-only',
    env: { TZ: 'Asia/Shanghai' },
    // For a loaded machine: tests own their clocks, so a slow one says nothing about the code.
    testTimeout: 600_000,
    hookTimeout: 600_000,
    expect: { poll: { timeout: 60_000 } },
  },
});
