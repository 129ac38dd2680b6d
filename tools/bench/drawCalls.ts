import type { DrawCallsPage } from '../../src/gallery/DrawCallsPage';
import { ms, type Row } from './measure';
import { onPage } from './page';

type Dev = { dev: typeof import('../../src/startup/dev').dev };

/** What the draw-call optimiser takes, and what it gives for that. */
export async function drawCalls(): Promise<Row[]> {
  const { without, optimised, cost } = await onPage(
    'gallery.html?page=DrawCallsPage',
    'globalThis.galleryReady',
    (page) =>
      page.evaluate(() => {
        const { game } = (globalThis as unknown as Dev).dev;
        return game.root.findComponent<DrawCallsPage>('DrawCallsPage')!.measure();
      }),
  );
  const saved = without - optimised;
  return [
    {
      what: 'the draw-call optimiser in a frame of 1,000 nodes',
      ours: ms(cost),
      beside: `${optimised} draw calls in place of ${without}: saves ${saved > 0 ? saved : 'none'}`,
    },
  ];
}
