/**
 * Records the effects whose strokes have changed, and prints how loud all are, alone and together: `npm run effects`.
 * Names record those in any case: `npm run effects effect/2101`.
 */
import { existsSync, mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { effects } from '../../content/effects';
import { recordings } from '../../content/effects/recordings';
import { hashOf } from '../content/store';
import { decode, RATE } from '../music/measure';
import { battles } from './battle';
import { hashOfStrokes, render } from './render';
import { decibels, loudnessOf, peakOf } from './sides';

const folder = fileURLToPath(new URL('../../content/effects/', import.meta.url));
const fileOf = (name: string) => `${folder}${name}.mp3`;
const all = Object.entries(effects);

const wanted = process.argv.slice(2);
/**
 * A new effect has no entry in `recordings`, so its hash is compared with undefined and it counts
 * as changed.
 */
const changed = all.filter(
  ([name, effect]) =>
    wanted.includes(name) || !existsSync(fileOf(name)) || recordings[name]?.strokes !== hashOfStrokes(effect),
);
// Effects are recorded one after another, and the table is written only after the last. If one
// fails, the old hashes stay, so the next run records the changed ones again.
for (const [name, effect] of changed) {
  mkdirSync(dirname(fileOf(name)), { recursive: true });
  await render(effect, fileOf(name));
}
if (changed.length) {
  // Rows are made for all effects, not just the changed ones, since the whole table is replaced.
  // Each pairs the hash of the strokes with that of the finished MP3.
  const rows = all.map(([name, effect]) => {
    const [strokes, file] = [hashOfStrokes(effect), hashOf(readFileSync(fileOf(name)))];
    // A slash is not allowed in a bare key, so `effect/2101` gets quotes.
    return `  ${name.includes('/') ? `'${name}'` : name}: { strokes: '${strokes}', file: '${file}' },\n`;
  });
  // All that stands before the first `export const` is kept as it is. Whatever follows is lost, so
  // nothing written by hand may stand there.
  const head = readFileSync(`${folder}recordings.ts`, 'utf8').split('export const')[0];
  writeFileSync(
    `${folder}recordings.ts`,
    `${head}export const recordings: Record<string, Recording> = {\n${rows.join('')}};\n`,
  );
}

const rounded = (value: number) => Number(value.toFixed(1));
console.table(
  all.map(([name, { kind }]) => {
    const sides = decode(fileOf(name));
    return {
      name,
      kind,
      seconds: Number((sides.left.length / RATE).toFixed(2)),
      loudness: rounded(loudnessOf(sides)),
      peak: rounded(decibels(peakOf(sides))),
      bytes: statSync(fileOf(name)).size,
    };
  }),
);
// Here a source includes its folder, `effects/` or `music/`, unlike the names that `fileOf` takes.
console.table(battles((source) => fileURLToPath(new URL(`../../content/${source}.mp3`, import.meta.url))));
