import { basename } from 'node:path';
import { expect } from 'vitest';

/** Draws what chance decides for a test, so that a failure repeats. */
export function nameOfTest(): string {
  const { testPath = '', currentTestName = '' } = expect.getState();
  return `${basename(testPath)} ${currentTestName}`;
}
