/**
 * `npm run campaign`: players who begin anew, go through all stages and spend only what they earn. Tells how hard each
 * stage is for them, and whether it needs their cards to have grown. A seed always goes the same way.
 *   --seeds N        campaigns of each habit, 5 unless told otherwise
 *   --first N        the first of these seeds, 1 unless told otherwise
 *   --habits A,B     average (the default) or slow, who rests longer and misses a quarter of his moves
 *   --modes A,B      base, nightmare, hell; unless told otherwise base and the first ten stages of nightmare
 *   --workers N      processes, as many as the machine has cores unless told otherwise
 */
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { tables } from '../content/tables';
import type { Course, Stage } from '../tests/campaign/Campaign';
import { buildContent } from './content/build';
import { root } from './setup.mjs';

const FOLDER = join(root, '.cache/campaign');
/** More tries than these, and a player is stuck. */
const PATIENCE = 4;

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
    stdio: ['ignore', 'ignore', 'inherit'],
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
const MODES: Record<number, string> = { 1: 'base', 3: 'nightmare', 4: 'hell' };
const chapterOf = ({ mapId }: Stage) => {
  const { mapType, chapterId } = tables.mapInfos[mapId]!;
  return `${MODES[mapType]} ${chapterId}`;
};

/** One stage in all campaigns. */
const stageRow = (stages: readonly Stage[]) => ({
  name: tables.mapInfos[stages[0]!.mapId]!.mapName,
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

function tell(habit: string, courses: readonly Course[]): void {
  const [{ stages }] = courses as [Course];
  console.log(`\n${habit}, ${courses.length} campaigns`);
  const inChapter = (stage: Stage) => tables.mapInfos[stage.mapId]!.index;
  console.table(
    Object.fromEntries(
      stages.map((stage, i) => [
        `${chapterOf(stage)}-${inChapter(stage)}`,
        stageRow(courses.map((course) => course.stages[i]!)),
      ]),
    ),
  );
  const chapters = [...new Set(stages.map(chapterOf))];
  console.table(
    Object.fromEntries(
      chapters.map((chapter) => [
        chapter,
        chapterRow(courses.map((course) => course.stages.filter((stage) => chapterOf(stage) === chapter))),
      ]),
    ),
  );
  const of = (value: (course: Course) => number) => mean(courses.map(value));
  console.log(
    `coins earned ${of((course) => course.coinsEarned)}, unspent ${of((course) => course.coinsLeft)}, days ${of((course) => course.days)}`,
  );
}

await buildContent();
rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER, { recursive: true });
const workers = Math.min(players.length, Number(values.workers));
await Promise.all(
  Array.from({ length: workers }, (_, worker) => play(players.filter((_, i) => i % workers === worker))),
);
for (const habit of habits) {
  const told = seeds.map((seed) => reportOf(`${habit} ${seed}`)).filter(existsSync);
  const courses: Course[] = told.map((file) => JSON.parse(readFileSync(file, 'utf8')));
  if (courses.length) tell(habit, courses);
  if (courses.length < seeds.length) console.log(`${seeds.length - courses.length} campaigns broke off`);
}
