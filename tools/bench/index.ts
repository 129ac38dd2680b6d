/** `npm run bench`: what the hot paths cost, each beside a yardstick of the same run where there is one. */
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
];

await buildContent();
run();
let tooSlow = 0;
for (const bench of BENCHES) {
  for (const { what, ours, beside, ratio, limit } of await bench()) {
    const held = ratio === undefined ? '' : `  ${ratio.toFixed(2)} x${limit ? ` (at most ${limit})` : ''}`;
    console.log(`${what}\n    ${ours}${beside ? `, ${beside}` : ''}${held}`);
    if (ratio && limit && ratio > limit) tooSlow++;
  }
}
process.exit(tooSlow ? 1 : 0);
