/*
 * Bundles `fields.ts` with the release's tool, loads the result from a data URL, and compares its
 * fields with those of the direct import.
 */
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { bundle } from '../../tools/olderSyntax';
import { fields } from './fields';

test('class fields are made in tests as in the release', async () => {
  const code = await bundle(fileURLToPath(new URL('./fields.ts', import.meta.url)));
  const release = await import(`data:text/javascript,${encodeURIComponent(code)}`);
  expect(fields).toEqual(release.fields);
});
