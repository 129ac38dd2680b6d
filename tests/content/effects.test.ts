/*
 * Compares hashes of each effect's strokes and of its mp3 with the stored pair, so a change to
 * either one fails until the recordings are made again.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { effects } from '../../content/effects';
import { recordings } from '../../content/effects/recordings';
import { hashOf } from '../../tools/content/store';
import { hashOfStrokes } from '../../tools/effects/render';

test('each recording was made from the strokes as they are now; "npm run effects" mends it', () => {
  const made = Object.entries(effects).map(([name, effect]) => {
    // The path is relative, so the tests must run from the project root.
    const file = hashOf(readFileSync(`content/effects/${name}.mp3`));
    return [name, { strokes: hashOfStrokes(effect), file }];
  });
  // Equality works both ways: a stored entry without an effect fails too.
  expect(Object.fromEntries(made)).toEqual(recordings);
});
