/*
 * Bundles the sample battles into one script, plays them in a browser page and again in the test's
 * own process, and compares the digests of both after the same number of frames.
 */
import { fileURLToPath } from 'node:url';
import { build, type Rolldown } from 'vite';
import { expect, test } from 'vitest';
import { sampleDigests } from '../../tools/battles/sample';
import { openPage } from './players';

const FRAMES = 1500;

test('a battle in the browser is the battle on the command line, to the last bit', async () => {
  const entry = fileURLToPath(new URL('../../tools/battles/sample.ts', import.meta.url));
  // An `iife` build leaves its exports on a global named `sample`, which the evaluated string
  // calls.
  const lib = { entry, formats: ['iife' as const], name: 'sample' };
  const result = await build({ configFile: false, logLevel: 'warn', build: { lib, write: false } });
  const [{ output }] = result as [Rolldown.RolldownOutput];
  const page = await openPage();
  await page.addScriptTag({ content: output[0].code });
  const digests = await page.evaluate(`sample.sampleDigests(${FRAMES})`);
  expect(digests).toEqual(sampleDigests(FRAMES));
});
