/**
 * `npm run campaign`: players who begin anew, go through all stages and spend only what they earn. Tells how hard each
 * stage is for them, and whether it needs their cards to have grown. A seed always goes the same way.
 *   --seeds N        campaigns of each habit, 5 unless told otherwise
 *   --first N        the first of these seeds, 1 unless told otherwise
 *   --habits A,B     average (the default) or slow, who rests longer and misses a quarter of his moves
 *   --modes A,B      base, nightmare and hell, or the first stages of one: base,nightmare:10 unless told otherwise
 *   --workers N      processes, as many as the machine has cores unless told otherwise
 */
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { tables } from '../content/tables';
import { MAP_TYPE } from '../src/define';
import type { Course, Stage } from '../tests/campaign/Campaign';
import { buildContent } from './content/build';
import { root } from './setup.mjs';

const FOLDER = join(root, '.cache/campaign');
/** More tries than these, and a player is stuck. */
const PATIENCE = 4;
const TELL_EVERY_MS = 30_000;

const { values } = parseArgs({
  options: {
    seeds: { type: 'string', default: '5' },
    first: { type: 'string', default: '1' },
    habits: { type: 'string', default: 'average' },
    modes: { type: 'string', default: 'base,nightmare:10' },
    workers: { type: 'string', default: String(availableParallelism()) },
  },
});
const habits = values.habits.split(',');
const seeds = Array.from({ length: Number(values.seeds) }, (_, i) => Number(values.first) + i);
const players = seeds.flatMap((seed) => habits.map((habit) => `${habit} ${seed}`));

const reportOf = (player: string) => join(FOLDER, `${player}.json`);

/** One process for these players, one after another. */
function play(players: readonly string[]): Promise<void> {
  const child = spawn(process.execPath, [join(root, 'node_modules/vitest/vitest.mjs'), 'run', 'tests/campaign/'], {
    cwd: root,
    stdio: 'ignore',
    env: {
      ...process.env,
      CAMPAIGN_PLAYERS: players.join(),
      CAMPAIGN_MODES: values.modes,
      CAMPAIGN_REPORTS: FOLDER,
    },
  });
  return new Promise((resolve) => child.on('close', () => resolve()));
}

const sum = (numbers: readonly number[]) => numbers.reduce((all, one) => all + one, 0);
const mean = (numbers: readonly number[], digits = 0) => Number((sum(numbers) / numbers.length).toFixed(digits));
const count = <T>(list: readonly T[], fits: (one: T) => boolean) => list.filter(fits).length;

const hasLostFirst = ({ tries, isWon }: Stage) => tries > 1 || !isWon;
const mapOf = ({ mapId }: Stage) => tables.mapInfos[mapId]!;
const chapterOf = (stage: Stage) => `${MAP_TYPE[mapOf(stage).mapType]!.toLowerCase()} ${mapOf(stage).chapterId}`;
const nameOf = (stage: Stage) => `${chapterOf(stage)}-${mapOf(stage).index} ${mapOf(stage).mapName}`;

/** One stage in all campaigns. */
const stageRow = (stages: readonly Stage[]) => ({
  'first lost': count(stages, hasLostFirst),
  'most tries': Math.max(...stages.map(({ tries }) => tries)),
  'won alone': count(stages, ({ isWonAlone }) => isWonAlone),
  'lost without stars': count(stages, ({ isWonUngrown }) => !isWonUngrown),
  seconds: mean(stages.map(({ seconds }) => seconds)),
  'fire left': mean(stages.map(({ fireLeft }) => fireLeft)),
  'cards lost': mean(stages.map(({ cardsLost }) => cardsLost)),
  stars: mean(
    stages.map(({ stars }) => stars),
    1,
  ),
  coins: mean(stages.map(({ coins }) => coins)),
});

/** A chapter in all campaigns. */
function chapterRow(campaigns: readonly (readonly Stage[])[]) {
  const lost = campaigns.map((stages) => count(stages, hasLostFirst));
  const all = campaigns.flat();
  return {
    stages: campaigns[0]!.length,
    'first tries lost': `${mean(lost, 1)} (${Math.min(...lost)} to ${Math.max(...lost)})`,
    stuck: count(all, ({ tries }) => tries > PATIENCE),
    'lost without stars': `${count(all, ({ isWonUngrown }) => !isWonUngrown)} of ${all.length}`,
    'won alone': count(all, ({ isWonAlone }) => isWonAlone),
  };
}

/** By what `keyOf` says of a stage, in the order of the stages. */
function group(stages: readonly Stage[], keyOf: (stage: Stage) => string): [key: string, stages: Stage[]][] {
  const groups = new Map<string, Stage[]>();
  for (const stage of stages) groups.set(keyOf(stage), [...(groups.get(keyOf(stage)) ?? []), stage]);
  return [...groups];
}

function tell(habit: string, courses: readonly Course[]): void {
  const all = courses.flatMap(({ stages }) => stages);
  console.log(`\n${courses.length} campaigns of the habit "${habit}"`);
  console.table(Object.fromEntries(group(all, nameOf).map(([name, stages]) => [name, stageRow(stages)])));
  const inChapter = (chapter: string) =>
    courses.map(({ stages }) => stages.filter((one) => chapterOf(one) === chapter));
  console.table(
    Object.fromEntries(group(all, chapterOf).map(([chapter]) => [chapter, chapterRow(inChapter(chapter))])),
  );
  const of = (value: (course: Course) => number) => mean(courses.map(value));
  const [earned, left, star, days] = [
    of((course) => course.coinsEarned),
    of((course) => course.coinsLeft),
    of((course) => course.nextStar),
    of((course) => course.days),
  ];
  console.log(`coins: earned ${earned}, unspent ${left}; the next star of a card would cost ${star}; days: ${days}`);
}

const read = (player: string): Course => JSON.parse(readFileSync(reportOf(player), 'utf8'));
const begun = (habit = '') => players.filter((player) => player.startsWith(habit) && existsSync(reportOf(player)));

function tellProgress(): void {
  const stages = begun().map((player) => read(player).stages.length);
  console.log(`${sum(stages)} stages in ${stages.length} campaigns`);
}

await buildContent();
rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER, { recursive: true });
const workers = Math.min(players.length, Number(values.workers));
const progress = setInterval(tellProgress, TELL_EVERY_MS);
await Promise.all(
  Array.from({ length: workers }, (_, worker) => play(players.filter((_, i) => i % workers === worker))),
);
clearInterval(progress);
for (const habit of habits) {
  const campaigns = begun(habit).map((player) => ({ player, ...read(player) }));
  if (campaigns.length) tell(habit, campaigns);
  for (const { player, faults } of campaigns) for (const fault of faults) console.log(`✗ ${player}: ${fault}`);
}
console.log(`${begun().length} of ${players.length} campaigns`);
