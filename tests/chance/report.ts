/** Writes what `npm run chance` learns of each player, even of one whose game got into an endless loop. */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import type { RunLog } from './Journey';

/** Longer than any step takes, even on a busy machine. */
const STUCK_AFTER = 180_000;
/** Runs in a thread of its own, which still works when the game hangs. */
const WATCHDOG = `
  const { parentPort } = require('node:worker_threads');
  const timer = setTimeout(() => process.kill(process.pid, 'SIGKILL'), ${STUCK_AFTER});
  parentPort.on('message', () => timer.refresh());
`;

const { CHANCE_REPORTS } = process.env;
const watchdog = CHANCE_REPORTS ? new Worker(WATCHDOG, { eval: true }) : null;
watchdog?.unref();

/**
 * Writes a player's report. If none comes for minutes, the process ends: the last report stays, and the other players
 * go on in a new process.
 */
export function report(seed: number, log: RunLog): void {
  if (!CHANCE_REPORTS) return;
  watchdog!.postMessage('');
  writeFileSync(join(CHANCE_REPORTS, `${seed}.json`), JSON.stringify(log));
}
