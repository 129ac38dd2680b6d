/**
 * `npm run newcomers`: new players with different dice go through the first chapter. The guide leads them, the
 * automatic battle fights for them, and they tap by chance in between. Their pages end at any moment, and are opened
 * again. Tells how often each stage had to be begun, and who has not passed one in 1000 taps.
 * `NEWCOMERS=17 npx vitest run tests/form/guide/chapter` plays only the player with number 17.
 *   --count N      players, 40 unless told otherwise
 *   --first N      number of the first player, 1 unless told otherwise
 *   --workers N    processes, as many as the machine has cores unless told otherwise
 */
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { tables } from '../content/tables';
import { counted, dealOut, playIn } from './players';
import { root } from './setup.mjs';

const FOLDER = join(root, '.cache/newcomers');
const [FIRST_MAP_ID, STAGES] = [10101, 10];

const { values } = parseArgs({
  options: {
    count: { type: 'string', default: '40' },
    first: { type: 'string', default: '1' },
    workers: { type: 'string', default: String(availableParallelism()) },
  },
});
const newcomers = Array.from({ length: Number(values.count) }, (_, i) => String(Number(values.first) + i));
const mapIds = Array.from({ length: STAGES }, (_, i) => FIRST_MAP_ID + i);

interface Report {
  /** The stages that the player has begun, in this order. */
  begun: number[];
  passed: number;
  /** The explanations and lessons that he has never seen, by the rows of the guide that can begin them. */
  missed: number[][];
  faults: string[];
  /** The screens and the texts that the player sees. */
  screens: string[];
  texts: string[];
  /** Where his pages have ended, the latest last. */
  ends: string[];
}

rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER, { recursive: true });
await dealOut(newcomers, Number(values.workers), (share) =>
  playIn('tests/form/guide/chapter', { NEWCOMERS: share.join(' '), NEWCOMER_REPORTS: FOLDER }),
);

const reports = newcomers.flatMap((newcomer): (Report & { newcomer: string })[] => {
  const file = join(FOLDER, newcomer);
  return existsSync(file) ? [{ newcomer, ...JSON.parse(readFileSync(file, 'utf8')) }] : [];
});
const stageRow = (mapId: number) => {
  const tries = reports.map(({ begun }) => begun.filter((one) => one === mapId).length).filter((count) => count > 0);
  const beyond = (times: number) => tries.filter((count) => count > times).length;
  return {
    players: tries.length,
    'two tries': beyond(1) - beyond(2),
    'more tries': beyond(2),
    'most tries': Math.max(0, ...tries),
  };
};
console.table(Object.fromEntries(mapIds.map((mapId) => [tables.mapInfos[mapId]!.mapName, stageRow(mapId)])));
const ends = reports.flatMap(({ ends }) => ends);
console.log(`${ends.length} pages ended at: ${counted(ends)}`);
const heldUp = reports.filter(({ passed }) => passed < STAGES);
const troubled = reports.filter((one) => !heldUp.includes(one) && one.missed.length + one.faults.length);
for (const { newcomer, begun, ends, screens, texts } of heldUp) {
  console.log(`\n✗ newcomer ${newcomer} is held up at ${begun.at(-1)} in ${screens}: ${texts.slice(-20).join(' | ')}`);
  console.log(`    his pages ended at: ${ends.join(', ')}`);
}
for (const { newcomer, missed, faults, ends } of troubled) {
  console.log(
    `\n✗ newcomer ${newcomer} has missed of the guide: ${missed.map((rows) => rows.join(' or ')).join(', ') || 'nothing'}. ${faults.join('\n    ')}`,
  );
  console.log(`    his pages ended at: ${ends.join(', ')}`);
}
console.log(
  `${reports.length - heldUp.length} of ${newcomers.length} are through; held up: ${heldUp.map(({ newcomer }) => newcomer).join(' ') || 'nobody'}`,
);
process.exit(heldUp.length || troubled.length || reports.length < newcomers.length ? 1 : 0);
