/** Players who go through the whole game, as tests that are no part of `npm test`: many of them in a few processes. */
import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { root } from './setup.mjs';

/** One process for the tests of a folder. They read in these settings who plays. */
export function playIn(folder: string, settings: Record<string, string>): Promise<void> {
  const child = spawn(process.execPath, [join(root, 'node_modules/vitest/vitest.mjs'), 'run', folder], {
    cwd: root,
    stdio: 'ignore',
    env: { ...process.env, ...settings },
  });
  return new Promise((resolve) => child.on('close', () => resolve()));
}

/** Each worker plays his share, one after another. */
export const dealOut = <Player>(
  players: readonly Player[],
  workers: number,
  play: (share: Player[]) => Promise<void>,
): Promise<unknown> =>
  Promise.all(Array.from({ length: workers }, (_, worker) => play(players.filter((_, i) => i % workers === worker))));
