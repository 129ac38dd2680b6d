/*
 * Opens the engine's page, waits until `globalThis.bench` is there, and takes both times from one
 * call, so they come from the same page and browser.
 */
import { compare, type Row } from './measure';
import { onPage } from './page';

type Bench = { sprites(): Promise<{ ours: number; plain: number }> };

/** Times the script of a frame with 2,000 moving sprites. */
export async function sprites(): Promise<Row[]> {
  const { ours, plain } = await onPage('engine.html?panel=none', 'globalThis.bench', (page) =>
    page.evaluate(() => (globalThis as unknown as { bench: Bench }).bench.sprites()),
  );
  return [compare('a frame of 2,000 moving sprites', ours, 'the same in plain pixi.js', plain, 1.3)];
}
