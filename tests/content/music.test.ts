/*
 * Ties the written pieces to their recordings and tests the tools that read and check a score.
 * Hashes show whether notes, loop or file have changed since the recording, and `duet` builds tiny
 * pieces whose faults are known beforehand.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { pieces } from '../../content/music';
import { piece } from '../../content/music/piece';
import { recordings } from '../../content/music/recordings';
import { hashOf } from '../../tools/content/store';
import { check } from '../../tools/music/check';
import { hashOfNotes, loopOf } from '../../tools/music/render';
import { readScore } from '../../tools/music/score';

test('each recording was made from the notes as they are now; "npm run music" mends it', () => {
  const made = Object.entries(pieces).map(([name, notes]) => {
    const file = hashOf(readFileSync(`content/music/${name}.mp3`));
    return [name, { loop: loopOf(notes), notes: hashOfNotes(notes), file }];
  });
  // Equality works both ways: a recording whose piece is gone fails just like a piece without a
  // recording.
  expect(Object.fromEntries(made)).toEqual(recordings);
});

test('music is light enough to be fetched while a battle begins', () => {
  const sizes = Object.keys(pieces).map((name) => readFileSync(`content/music/${name}.mp3`).length);
  expect(Math.max(...sizes)).toBeLessThan(1_000_000);
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(10_000_000);
});

test.each(Object.entries(pieces))('nobody stumbles in "%s"', (_name, notes) => {
  expect(check(notes)).toEqual([]);
});

/** Two bars in C, with a koto and a bass. */
const duet = (chords: string, koto: string, bass: string) =>
  piece({
    key: 'C',
    bpm: 120,
    drummer: { level: 70 },
    form: ['theme'],
    band: { koto: { instrument: 'koto', level: 80 }, bass: { instrument: 'doubleBass', from: 33, level: 80 } },
    sections: { theme: { chords, lines: { koto, bass } } },
  });

test('lines are read as they are written', () => {
  // Words share a bar of four beats equally: four words get one beat each, two get two. A dash
  // lengthens the note before it, a slash halves the beat, and 0 is silent. So `#4'` is 66 + 12 =
  // 78 and `b7,` is 70 - 12 = 58. Eight beats at 120 a minute last 4 seconds.
  const { notes, seconds } = readScore(duet('1 5 | 6m', "1 - 3/5 0 | #4' b7,", 'R > | F'));
  const heard = notes.map(({ part, at, length, pitch }) => [part, at, length, pitch]);
  expect(heard).toEqual([
    ['koto', 0, 2, 60],
    ['koto', 2, 0.5, 64],
    ['koto', 2.5, 0.5, 67],
    ['koto', 4, 2, 78],
    ['koto', 6, 2, 58],
    ['bass', 0, 2, 36],
    ['bass', 2, 2, 35],
    ['bass', 4, 4, 40],
  ]);
  expect(seconds).toBe(4);
});

test.each([
  ['a half tone', duet('1 | 1', '4 - | 3 -', 'T - | T -'), /^clash: bass E2, koto F4, bar 1/],
  ['an empty bar', duet('1 | 1', '1 | 0', 'R | 0'), /^empty: bar 2/],
  ['a high note', duet('1 | 1', "1 | 3'''", 'R | F'), /^range: koto E7/],
  [
    'a last word that is cut off',
    { ...duet('1 | 1', '1 | 0 3', 'R | F'), isOnce: true },
    /^fades away: koto E4, bar 2/,
  ],
  ['the same bar', duet('1 | 1 | 1 | 1 | 1', '1 | 2 | 3 | 5 | 6', 'R'), /^the same bar 5 times: bass/],
])('the check hears %s', (_what, notes, fault) => {
  // A short duet may have other faults too, so the expected one need only be among them.
  expect(check(notes)).toContainEqual(expect.stringMatching(fault));
});
