/**
 * `npm run bench` times what the game does most often. Where it can, it compares that with other work in the same run.
 * `npm run bench memory town` runs only these.
 */
import { run } from '../../src/engine/headless';
import { buildContent } from '../content/build';
import { bag } from './bag';
import { battleFrame } from './battleFrame';
import { chat } from './chat';
import { coldStart } from './coldStart';
import { compose } from './compose';
import { drawCalls } from './drawCalls';
import { drawnBattle } from './drawnBattle';
import type { Row } from './measure';
import { memory } from './memory';
import { phoneLine } from './phoneLine';
import { redDots } from './redDots';
import { scrollListBench } from './scrollList';
import { sprites } from './sprites';
import { tables } from './tables';
import { town } from './town';
import { wire } from './wire';

const BENCHES: (() => Row[] | Promise<Row[]>)[] = [
  sprites,
  drawCalls,
  wire,
  tables,
  redDots,
  scrollListBench,
  battleFrame,
  drawnBattle,
  bag,
  compose,
  chat,
  coldStart,
  town,
  memory,
  phoneLine,
];

const wanted = process.argv.slice(2);

await buildContent();
run();
let tooMuch = 0;
for (const bench of BENCHES) {
  if (wanted.length > 0 && !wanted.includes(bench.name)) continue;
  for (const { what, ours, beside, ratio, limit } of await bench()) {
    const held = ratio === undefined ? '' : `  ${ratio.toFixed(2)} x${limit ? ` (at most ${limit})` : ''}`;
    console.log(`${what}\n    ${ours}${beside ? `, ${beside}` : ''}${held}`);
    if (ratio && limit && ratio > limit) tooMuch++;
  }
}
process.exit(tooMuch ? 1 : 0);
