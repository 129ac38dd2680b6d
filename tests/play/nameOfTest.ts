import { basename } from 'node:path';
import { expect } from 'vitest';

/** The seed of everything random in a test, so that a failure repeats. */
export function nameOfTest(): string {
  const { testPath = '', currentTestName = '' } = expect.getState();
  return `${basename(testPath)} ${currentTestName}`;
}
