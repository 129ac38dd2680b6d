/**
 * `npm run campaign`: players who begin anew, go through all stages and spend only what they earn. Tells how hard each
 * stage is for them, whether it needs their cards to have grown, and at last whether the campaign is as hard as it should
 * be: tune the stages with some seeds, and try them with others. A seed always goes the same way. "mice reached" is the
 * nearest column to the player that a mouse has come to: he stands in column 0, and his cards in those from 1 to 9.
 *   --seeds N        campaigns of each habit, 5 unless told otherwise
 *   --first N        the first of these seeds, 1 unless told otherwise
 *   --habits A,B     average (the default) or slow, who rests longer and misses a quarter of his moves
 *   --modes A,B      base, nightmare and hell, or the first stages of one: base,nightmare:10 unless told otherwise
 *   --workers N      processes, as many as the machine has cores unless told otherwise
 *   --brief          only how many tries each stage takes: in less than half of the time
 */
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { tables } from '../content/tables';
import { sum } from '../src/data/lists';
import { MAP_TYPE } from '../src/define';
import type { RunLog, Stage } from '../tests/campaign/Campaign';
import { HABITS } from './battles/average';
import { dealOut, playIn } from './players';
import { root } from './setup.mjs';

const FOLDER = join(root, '.cache/campaign');
/** A player who needs more tries than this for one stage is stuck. */
const PATIENCE = 4;
const TELL_EVERY_MS = 30_000;

const { values } = parseArgs({
  options: {
    seeds: { type: 'string', default: '5' },
    first: { type: 'string', default: '1' },
    habits: { type: 'string', default: 'average' },
    modes: { type: 'string', default: 'base,nightmare:10' },
    workers: { type: 'string', default: String(availableParallelism()) },
    brief: { type: 'boolean', default: false },
  },
});
const habits = values.habits.split(',');
const modes = values.modes.split(',');
const seeds = Array.from({ length: Number(values.seeds) }, (_, i) => Number(values.first) + i);
const players = seeds.flatMap((seed) => habits.map((habit) => `${habit} ${seed}`));
const workers = Math.min(players.length, Number(values.workers));

for (const habit of habits) if (!(habit in HABITS)) throw new Error(`There is no habit "${habit}".`);
for (const mode of modes)
  if (!/^(base|nightmare|hell)(:\d+)?$/.test(mode)) throw new Error(`There is no mode "${mode}".`);

const reportOf = (player: string) => join(FOLDER, `${player}.json`);
const read = (player: string): RunLog => JSON.parse(readFileSync(reportOf(player), 'utf8'));
const hasBegun = (player: string) => existsSync(reportOf(player));

/** Runs one process, in which these players play one after another. */
const play = (players: readonly string[]) =>
  playIn('tests/campaign/', {
    CAMPAIGN_PLAYERS: players.join(),
    CAMPAIGN_MODES: values.modes,
    CAMPAIGN_REPORTS: FOLDER,
    CAMPAIGN_COMPARES: values.brief ? '' : 'yes',
  });

function tellProgress(): void {
  const stages = players.filter(hasBegun).map((player) => read(player).stages.length);
  console.log(`${stages.length} of ${players.length} players have begun, and passed ${sum(stages)} stages`);
}

const mean = <T>(list: readonly T[], value: (one: T) => number, digits = 0) =>
  Number((sum(list.map(value)) / list.length).toFixed(digits));
const count = <T>(list: readonly T[], fits: (one: T) => boolean) => list.filter(fits).length;

const mapOf = ({ mapId }: Stage) => tables.mapInfos[mapId]!;
const chapterOf = (stage: Stage) => `${MAP_TYPE[mapOf(stage).mapType]!.toLowerCase()} ${mapOf(stage).chapterId}`;
const nameOf = (stage: Stage) => `${chapterOf(stage)}-${mapOf(stage).index} ${mapOf(stage).mapName}`;

const hasLostFirst = ({ tries }: Stage) => tries > 1;
const isStuck = ({ tries }: Stage) => tries > PATIENCE;
const mostTries = (stages: readonly Stage[]) => Math.max(...stages.map(({ tries }) => tries));
const isWonAlone = ({ compared }: Stage) => compared?.isWonAlone === true;
const isLostUngrown = ({ compared }: Stage) => compared?.isWonUngrown === false;

/** The row of a stage in all campaigns. */
const stageRow = (stages: readonly Stage[]) => ({
  'first lost': count(stages, hasLostFirst),
  'most tries': mostTries(stages),
  'won alone': count(stages, isWonAlone),
  'lost without stars': count(stages, isLostUngrown),
  seconds: mean(stages, (stage) => stage.seconds),
  'fire left': mean(stages, (stage) => stage.fireLeft),
  'cards lost': mean(stages, (stage) => stage.cardsLost, 1),
  'mice reached': mean(stages, (stage) => stage.reached, 1),
  stars: mean(stages, (stage) => stage.stars, 1),
  coins: mean(stages, (stage) => stage.coins),
});

/** The row of a chapter. `campaigns` has the chapter's stages for each player. */
function chapterRow(campaigns: readonly Stage[][]) {
  const stages = campaigns.flat();
  const lost = campaigns.map((chapter) => count(chapter, hasLostFirst));
  return {
    stages: Math.max(...campaigns.map((chapter) => chapter.length)),
    'first tries lost': `${mean(lost, Number, 1)} (${Math.min(...lost)} to ${Math.max(...lost)})`,
    stuck: count(stages, isStuck),
    'lost without stars': `${count(stages, isLostUngrown)} of ${stages.length}`,
    'won alone': count(stages, isWonAlone),
  };
}

/** A chapter's row for all players: how many lost each stage at first, and the most tries that one of them needed. */
function togetherRow(stages: readonly Stage[], players: number) {
  const indices = [...new Set(stages.map((stage) => mapOf(stage).index))];
  const told = (own: readonly Stage[]) => `${count(own, hasLostFirst)} / ${mostTries(own)}`;
  return {
    ...Object.fromEntries(
      indices.map((index) => [index, told(stages.filter((stage) => mapOf(stage).index === index))]),
    ),
    'by each player': (count(stages, hasLostFirst) / players).toFixed(2),
  };
}

/** How hard the normal stages are meant to be for players of both habits, and how hard they were. */
function goals(logs: readonly RunLog[]): [goal: string, isMet: boolean, found: string | number][] {
  const roads = logs.map(({ stages }) => stages.filter((stage) => mapOf(stage).mapType === MAP_TYPE.BASE));
  const chapters = Math.max(...roads.flat().map((stage) => mapOf(stage).chapterId));
  const lostIn = (chapterId: number) =>
    count(roads.flat(), (stage) => hasLostFirst(stage) && mapOf(stage).chapterId === chapterId);
  const most = mostTries(roads.flat());
  const [before, last] = [lostIn(chapters - 1), lostIn(chapters)];
  const atTheEnd = count(roads, (road) => hasLostFirst(road.at(-1)!));
  const lost = mean(roads, (road) => count(road, hasLostFirst), 1);
  return [
    [`nobody needs more than ${PATIENCE} tries`, most <= PATIENCE, most],
    ['the last chapter costs as many first tries as the one before', last >= before, `${last} and ${before}`],
    ['one player in four loses the very last stage at first', 4 * atTheEnd >= roads.length, atTheEnd],
    ['a player loses 4 to 14 first tries', lost >= 4 && lost <= 14, lost],
  ];
}

function tellTogether(logs: readonly RunLog[]): void {
  const stages = logs.flatMap((log) => log.stages);
  console.log(`\n${logs.length} players, ${habits.join(' and ')}, seeds ${seeds[0]} to ${seeds.at(-1)}`);
  console.log('first tries lost at each stage / the most tries that somebody needed');
  table(stages.map(chapterOf), (name) =>
    togetherRow(
      stages.filter((stage) => chapterOf(stage) === name),
      logs.length,
    ),
  );
  if (!modes.includes('base')) return;
  for (const [goal, isMet, found] of goals(logs)) console.log(`${isMet ? '✓' : '✗'} ${goal}: ${found}`);
}

/** A row for each different name. */
const table = <Row>(names: readonly string[], rowOf: (name: string) => Row) =>
  console.table(Object.fromEntries([...new Set(names)].map((name) => [name, rowOf(name)])));

function tell(habit: string, logs: readonly RunLog[]): void {
  const stages = logs.flatMap((log) => log.stages);
  console.log(`\n${logs.length} campaigns, ${habit}`);
  table(stages.map(nameOf), (name) => stageRow(stages.filter((stage) => nameOf(stage) === name)));
  table(stages.map(chapterOf), (name) =>
    chapterRow(logs.map((log) => log.stages.filter((stage) => chapterOf(stage) === name))),
  );
  const earned = mean(logs, (log) => log.coinsEarned);
  const left = mean(logs, (log) => log.coinsLeft);
  const star = mean(logs, (log) => log.nextStar);
  const days = mean(logs, (log) => log.days, 1);
  console.log(`coins earned ${earned}, unspent ${left}; one more star for a card would cost ${star}; ${days} days`);
}

rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER, { recursive: true });
const progress = setInterval(tellProgress, TELL_EVERY_MS);
await dealOut(players, workers, play);
clearInterval(progress);
for (const habit of values.brief ? [] : habits) {
  const told = players.filter((player) => player.startsWith(habit) && hasBegun(player));
  if (told.length) tell(habit, told.map(read));
}
const begun = players.filter(hasBegun);
if (begun.length) tellTogether(begun.map(read));
const faults = players.flatMap((player) =>
  hasBegun(player) ? read(player).faults.map((fault) => `${player}: ${fault}`) : `${player} never began`,
);
for (const fault of faults) console.log(`✗ ${fault}`);
process.exit(faults.length ? 1 : 0);
