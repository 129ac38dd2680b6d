/*
 * Compares the places listed in `OWN_WAYS` with the files below `src`: each place must still be
 * the beginning of at least one path.
 */
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { filesIn } from '../../tools/files.mjs';
import { OWN_WAYS } from '../../tools/scripts';
import { root } from '../../tools/setup.mjs';

test('what has moved or is gone has no way of its own into a script', () => {
  const files = filesIn(join(root, 'src'));
  const places = OWN_WAYS.flatMap(([, places]) => places);
  expect(places.filter((place) => !files.some((file) => file.startsWith(place)))).toEqual([]);
});
