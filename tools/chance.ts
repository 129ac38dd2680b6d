/**
 * `npm run chance`: players who tap, drag and type by chance, on a line that delays, loses and cuts. Servers send their
 * messages in any order, refuse by a code or by failing, and use what the protocol leaves to them. Pages end at any
 * moment, and are opened again on the same device. Tells every fault with what led to it, and how often each screen was
 * seen. The same seed always gives the same run.
 *   --inputs N   inputs of all players together, 100,000 unless told otherwise
 *   --each N     inputs of one player, 2000 unless told otherwise
 *   --seed N     seed of the first player; the others take the next ones
 *   --workers N  processes, as many as the machine has cores unless told otherwise
 */
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { FormPath } from '../src/define/client/formPath';
import type { RunLog } from '../tests/chance/Journey';
import { MANNERS } from '../tests/play/manners';
import { MOODS } from '../tests/play/moods';
import { counted, dealOut, playIn } from './players';
import { root } from './setup.mjs';

const FOLDER = join(root, '.cache/chance');

const { values } = parseArgs({
  options: {
    inputs: { type: 'string', default: '100000' },
    each: { type: 'string', default: '2000' },
    seed: { type: 'string', default: '0' },
    workers: { type: 'string', default: String(availableParallelism()) },
  },
});
const [inputs, each, first] = [values.inputs, values.each, values.seed].map(Number) as [number, number, number];
const players = Math.ceil(inputs / each);
const seeds = Array.from({ length: players }, (_, i) => first + i);
const workers = Math.min(players, Number(values.workers));

const reportOf = (seed: number) => join(FOLDER, `${seed}.json`);
const hasPlayed = (seed: number) => existsSync(reportOf(seed));

/** Runs one process, in which these players play one after another. It ends early when one of them gets stuck. */
const play = (seeds: readonly number[]) =>
  playIn('tests/chance/', {
    CHANCE_SEEDS: seeds.join(' '),
    CHANCE_INPUTS: String(Math.min(each, inputs)),
    CHANCE_REPORTS: FOLDER,
  });

/** Players who come after a stuck one get another process, unless the last process let nobody play. */
async function playAll(seeds: readonly number[]): Promise<void> {
  await play(seeds);
  const left = seeds.filter((seed) => !hasPlayed(seed));
  if (left.length && left.length < seeds.length) await playAll(left);
}

function sum(logs: readonly RunLog[], field: 'screens' | 'calls' | 'troubles'): [name: string, count: number][] {
  const all = new Map<string, number>();
  for (const log of logs) {
    for (const [name, count] of Object.entries(log[field])) all.set(name, (all.get(name) ?? 0) + count);
  }
  return [...all].sort(([, a], [, b]) => b - a);
}

rmSync(FOLDER, { recursive: true, force: true });
mkdirSync(FOLDER, { recursive: true });
await dealOut(seeds, workers, playAll);
const told: Record<string, RunLog> = Object.fromEntries(
  seeds.filter(hasPlayed).map((seed) => [seed, JSON.parse(readFileSync(reportOf(seed), 'utf8'))]),
);
const logs = Object.values(told);
const screens = sum(logs, 'screens');
const seen = new Set(screens.map(([name]) => name));
const names = Object.values(FormPath).map((path) => path.split('/').at(-1)!);
const total = (count: (log: RunLog) => number) => logs.reduce((all, log) => all + count(log), 0);

for (const [seed, { account, mood, manner, faults }] of Object.entries(told)) {
  for (const { what, trail } of faults)
    console.log(
      `\n✗ seed ${seed}, ${account}, messages ${mood}, server ${manner}: ${what}\n    ${trail.join('\n    ')}`,
    );
}
console.log(`\nscreens: ${screens.map(([name, count]) => `${name} ${count}`).join(', ')}`);
console.log(`never seen: ${names.filter((name) => name && !seen.has(name)).join(', ')}`);
console.log(
  `calls: ${sum(logs, 'calls').length} routes, ${total(({ calls }) => Object.values(calls).reduce((a, b) => a + b, 0))} in all`,
);
console.log(
  `the line: ${sum(logs, 'troubles')
    .map(([what, count]) => `${what} … ${count}`)
    .join(', ')}`,
);
console.log(
  `messages: ${MOODS.map((mood) => `${mood} ${logs.filter((log) => log.mood === mood).length}`).join(', ')} players`,
);
console.log(
  `servers: ${MANNERS.map((manner) => `${manner} ${logs.filter((log) => log.manner === manner).length}`).join(', ')} players`,
);
console.log(`pages ended at: ${counted(logs.flatMap(({ ends }) => ends))}`);
const faults = total((log) => log.faults.length);
console.log(
  `${logs.length} of ${players} players, ${total((log) => log.inputs)} inputs, ${total((log) => log.battles)} battles, ${faults} faults`,
);
process.exit(faults || logs.length < players ? 1 : 0);
