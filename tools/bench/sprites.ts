import { createServer } from 'vite';
import { openBrowser } from '../browser';
import { compare, type Row } from './measure';

type Bench = { sprites(): Promise<{ ours: number; plain: number }> };

/** Script time of a frame, on a small canvas: the time of the graphics card is not what is measured. */
export async function sprites(): Promise<Row[]> {
  const vite = await createServer({ logLevel: 'warn', server: { port: 0, hmr: false, watch: null } });
  await vite.listen();
  const browser = await openBrowser();
  try {
    const page = await browser.newPage({ viewport: { width: 400, height: 180 } });
    await page.goto(`${vite.resolvedUrls?.local[0]}engine.html?panel=none`);
    await page.waitForFunction('globalThis.bench');
    const { ours, plain } = await page.evaluate(() => (globalThis as unknown as { bench: Bench }).bench.sprites());
    return [compare('a frame of 2,000 moving sprites', ours, 'the same in plain pixi.js', plain, 1.3)];
  } finally {
    await browser.close();
    await vite.close();
  }
}
