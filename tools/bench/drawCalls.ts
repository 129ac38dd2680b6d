/*
 * Loads a gallery page that does its own measuring, waits for its list of costs and turns that
 * into two rows. The first cost is the baseline, and the two after it are compared with it.
 * Neither row has a limit, so they inform without failing the bench.
 */
import type { DrawCallsPage } from '../../src/gallery/DrawCallsPage';
import { ms, type Row } from './measure';
import { onPage } from './page';

type Dev = { dev: typeof import('../../src/startup/dev').dev };

/** What the draw-call optimiser costs, and how many draw calls it saves. */
export async function drawCalls(): Promise<Row[]> {
  const costs = await onPage('gallery.html?page=DrawCallsPage', 'globalThis.galleryReady', async (page) => {
    const read = () =>
      (globalThis as unknown as Dev).dev.game.root.findComponent<DrawCallsPage>('DrawCallsPage')!.costs;
    // Polls in the page until `costs` is truthy, then copies it out as JSON.
    return (await (await page.waitForFunction(read)).jsonValue())!;
  });
  const plain = costs[0]!.drawCalls;
  return ['a flat list', 'sorted by texture'].map((way, i) => {
    const { drawCalls: left, time } = costs[i + 1]!;
    // With 1000 plain and 40 left it reads "saves 960 of"; an equal or higher count saves none.
    const saved = left < plain ? `saves ${plain - left} of` : 'saves none of';
    return {
      what: `the draw-call optimiser on 1,000 nodes, ${way}`,
      ours: ms(time),
      beside: `${saved} ${plain} draw calls`,
    };
  });
}
