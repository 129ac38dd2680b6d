/** Runs players who go through the whole game. They are tests that `npm test` leaves out, many in each process. */
import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { buildContent } from './content/build';
import { root } from './setup.mjs';

/** Runs the tests of a folder in one process. The settings tell them who plays, and where to write the reports. */
export function playIn(folder: string, settings: Record<string, string>): Promise<void> {
  const child = spawn(process.execPath, [join(root, 'node_modules/vitest/vitest.mjs'), 'run', folder], {
    cwd: root,
    stdio: 'ignore',
    env: { ...process.env, ...settings },
  });
  return new Promise((resolve) => child.on('close', () => resolve()));
}

/** Lists each name with how often it is there, the most frequent first: "TownForm 3, MailForm 1". */
export function counted(names: readonly string[]): string {
  const counts = new Map<string, number>();
  for (const name of names) counts.set(name, (counts.get(name) ?? 0) + 1);
  return [...counts]
    .sort(([, a], [, b]) => b - a)
    .map(([name, count]) => `${name} ${count}`)
    .join(', ');
}

/** Shares the players out to some workers. Each plays its share one after another. */
export async function dealOut<Player>(
  players: readonly Player[],
  workers: number,
  play: (share: Player[]) => Promise<void>,
): Promise<void> {
  // Every process begins with a build of the content. Here it is made once, or they would remove each other's files.
  await buildContent();
  const shares = Array.from({ length: workers }, (_, worker) => players.filter((_, i) => i % workers === worker));
  await Promise.all(shares.map(play));
}
