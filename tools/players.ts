/** Runs players who go through the whole game. They are tests that `npm test` leaves out, many in each process. */
import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { root } from './setup.mjs';

/** Runs the tests of a folder in one process. The settings tell them who plays. */
export function playIn(folder: string, settings: Record<string, string>): Promise<void> {
  const child = spawn(process.execPath, [join(root, 'node_modules/vitest/vitest.mjs'), 'run', folder], {
    cwd: root,
    stdio: 'ignore',
    env: { ...process.env, ...settings },
  });
  return new Promise((resolve) => child.on('close', () => resolve()));
}

/** Shares the players out to some workers. Each plays its share one after another. */
export const dealOut = <Player>(
  players: readonly Player[],
  workers: number,
  play: (share: Player[]) => Promise<void>,
): Promise<unknown> =>
  Promise.all(Array.from({ length: workers }, (_, worker) => play(players.filter((_, i) => i % workers === worker))));
