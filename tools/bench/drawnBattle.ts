/*
 * Has the gallery page load the crowd module and run its whole measurement there, so only the
 * finished numbers come back. They become three rows: script time and draw calls, each held to a
 * budget, and the optimiser's time relative to the ordinary frame.
 */
import type { measureCrowd } from './crowdInPage';
import { ms, type Row } from './measure';
import { onPage } from './page';

/**
 * A frame of 3 ms gives a ratio of 0.75; one of 5 ms gives 1.25, which passes the limit of 1 and
 * fails the bench.
 */
const MOST_MS = 4;
const MOST_DRAW_CALLS = 30;

/** Times a crowded battle as a player has it: simulation, views, HUD and drawing together. */
export async function drawnBattle(): Promise<Row[]> {
  const { crowd, sprites, asItIs, optimised } = await onPage('gallery.html', 'globalThis.galleryReady', (page) =>
    page.evaluate<Awaited<ReturnType<typeof measureCrowd>>>(
      `import('/tools/bench/crowdInPage.ts').then((it) => it.measureCrowd())`,
    ),
  );
  // The last row has a ratio but no limit: below 1 the optimiser makes the frame cheaper, above 1
  // dearer, and neither fails the run.
  return [
    {
      what: `a drawn frame with the HUD: ${crowd}`,
      ours: ms(asItIs.time),
      beside: `its ${sprites} sprites in plain pixi.js ${ms(asItIs.plain)}, the budget ${ms(MOST_MS)}`,
      ratio: asItIs.time / MOST_MS,
      limit: 1,
    },
    {
      what: 'its draw calls',
      ours: String(asItIs.drawCalls),
      beside: `the budget ${MOST_DRAW_CALLS}`,
      ratio: asItIs.drawCalls / MOST_DRAW_CALLS,
      limit: 1,
    },
    {
      what: 'the same frame through the draw-call optimiser',
      ours: `${ms(optimised.time)} and ${optimised.drawCalls} draw calls`,
      beside: `without it ${ms(asItIs.time)} and ${asItIs.drawCalls}`,
      ratio: optimised.time / asItIs.time,
    },
  ];
}
