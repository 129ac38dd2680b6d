/** What `npm run chance` learns of each player, even of one who got into an endless loop. */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import type { Course } from './Journey';

/** Longer than any step takes, on a machine with much else to do. */
const STUCK_AFTER = 180_000;
/** A thread of its own still runs when nothing else does. */
const WATCHDOG = `
  const { parentPort } = require('node:worker_threads');
  const timer = setTimeout(() => process.kill(process.pid, 'SIGKILL'), ${STUCK_AFTER});
  parentPort.on('message', () => timer.refresh());
`;

const { CHANCE_REPORTS } = process.env;
const watchdog = CHANCE_REPORTS ? new Worker(WATCHDOG, { eval: true }) : null;
watchdog?.unref();

/** Whoever reports nothing more for minutes ends the process: his last report stays, and the others play in a new one. */
export function report(seed: number, course: Course): void {
  if (!CHANCE_REPORTS) return;
  watchdog!.postMessage('');
  writeFileSync(join(CHANCE_REPORTS, `${seed}.json`), JSON.stringify(course));
}
