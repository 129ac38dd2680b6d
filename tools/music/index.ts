/**
 * Records the music whose notes have changed, and prints what its files sound like: `npm run music`.
 * Names record those pieces in any case: `npm run music town`.
 */
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { music, type PieceName, pieces } from '../../content/music';
import type { Piece } from '../../content/music/piece';
import { recordings } from '../../content/music/recordings';
import { hashOf } from '../content/store';
import { check } from './check';
import { measure } from './measure';
import { hashOfNotes, loopOf, render } from './render';

const folder = fileURLToPath(new URL('../../content/music/', import.meta.url));
const fileOf = (name: string) => `${folder}${name}.mp3`;
const all = Object.entries(pieces) as [PieceName, Piece][];

const wanted = process.argv.slice(2);
/**
 * A piece is left alone only if it isn't named, its file exists and the stored hash fits its
 * notes. A new piece has no entry yet, so it counts as changed.
 */
const isCurrent = ([name, piece]: [PieceName, Piece]) =>
  !wanted.includes(name) && existsSync(fileOf(name)) && recordings[name]?.notes === hashOfNotes(piece);

/**
 * Writes the rows of all pieces anew, not just the changed ones. It reads every recording for its
 * hash, so each must exist by then.
 */
function writeRecordings() {
  const rows = all.map(([name, piece]) => {
    const [loop, notes, file] = [loopOf(piece), hashOfNotes(piece), hashOf(readFileSync(fileOf(name)))];
    return `  ${name}: { loop: ${loop ? `[${loop.join(', ')}]` : null}, notes: '${notes}', file: '${file}' },\n`;
  });
  // What stands before the first `export const` is kept; everything from there on is replaced.
  const head = readFileSync(`${folder}recordings.ts`, 'utf8').split('export const')[0];
  writeFileSync(
    `${folder}recordings.ts`,
    `${head}export const recordings: Record<string, Recording> = {\n${rows.join('')}};\n`,
  );
}

const places = (name: PieceName) =>
  Object.entries(music)
    .filter(([, played]) => played === name)
    .map(([path]) => path.replace('battle/', ''))
    .join(' ');

// Faults are only printed. They don't keep a piece from being recorded.
for (const [name, piece] of all) for (const fault of check(piece)) console.log(`${name}: ${fault}`);

const changed = all.filter((one) => !isCurrent(one));
// If a recording fails, the script ends before the hashes are written, so the next run records all
// of these pieces again.
for (const [name, piece] of changed) {
  await render(piece, fileOf(name));
  console.log(`recorded ${name}`);
}
if (changed.length) writeRecordings();

const rows = [];
for (const [name, piece] of all) {
  // Every piece is measured, even if nothing was recorded. One without a loop has `null` as its
  // seam, which becomes an empty cell; other values are rounded, such as 81.26 to 81.3.
  const { seconds, ...sound } = await measure(fileOf(name), loopOf(piece));
  const numbers = Object.entries(sound).map(([what, value]) => [what, value === null ? '' : Number(value.toFixed(1))]);
  rows.push({ name, plays: places(name), seconds: Number(seconds.toFixed(1)), ...Object.fromEntries(numbers) });
}
console.table(rows);
