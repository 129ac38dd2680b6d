/*
 * Draws three gallery pages under three settings of the `GDcRun` component and compares the
 * pictures byte by byte. The game is paused first, so that nothing moves between two pictures. The
 * settings must not change a single byte, and from one way to the next the number of draw calls
 * may only stay or fall.
 */
import { expect, test } from 'vitest';
import { GDcRunMode, GDcRunSortType } from '../../src/core/drawCalls/enums';
import type { GDcRun } from '../../src/core/drawCalls/GDcRun';
import { address, openPage } from './players';

const { No, CutUITransform } = GDcRunMode;
const { Parent, Auto } = GDcRunSortType;
const WAYS = [
  { mode: No, sortType: Parent },
  { mode: CutUITransform, sortType: Parent },
  { mode: CutUITransform, sortType: Auto },
];

type Dev = { dev: typeof import('../../src/startup/dev').dev };

// The third column is evaluated in the page until it is truthy; the first page has to have its
// `costs` as well.
test.each([
  ['cells', 'DrawCallsPage', 'globalThis.galleryReady && dev.game.root.findComponent("DrawCallsPage").costs'],
  ['lists behind masks', 'ListPage', 'globalThis.galleryReady'],
  ['figures', 'CastPage&show=ATTACK1', 'globalThis.galleryReady'],
])('the optimiser draws the same picture: %s', async (_name, path, ready) => {
  const page = await openPage({ viewport: { width: 1600, height: 720 } });
  await page.goto(`${address}gallery.html?page=${path}`);
  await page.waitForFunction(ready);
  await page.waitForLoadState('networkidle');
  await page.evaluate(() => document.fonts.ready);
  const seen = await page.evaluate(async (ways) => {
    const { find, game } = (globalThis as unknown as Dev).dev;
    const canvas = find('Canvas')!;
    const run = canvas.getComponent<GDcRun>('GDcRun')!;
    canvas.stopsOnPause = true;
    // Pausing must not end the drawing: `shoot` waits for 'after-draw' and would hang without it.
    game.pause();
    const shoot = async (way: (typeof ways)[number]) => {
      Object.assign(run, way);
      // New settings get four frames to take effect, and the fifth is copied.
      for (let i = 0; i < 4; i++) await new Promise((resolve) => game.once('after-draw', resolve as () => void));
      // Read in the frame that drew: the browser throws the picture away afterwards.
      const { width, height } = document.querySelector('canvas')!;
      const copy = new OffscreenCanvas(width, height).getContext('2d')!;
      await new Promise<void>((resolve) =>
        game.once('after-draw', () => {
          copy.drawImage(document.querySelector('canvas')!, 0, 0);
          resolve();
        }),
      );
      return { picture: copy.getImageData(0, 0, width, height).data, drawCalls: game.stats.drawCalls };
    };
    // Counts bytes, not pixels: a pixel that differs in red, green and blue adds 3.
    const differing = (one: Uint8ClampedArray, other: Uint8ClampedArray) => {
      let sum = 0;
      for (let i = 0; i < one.length; i++) if (one[i] !== other[i]) sum++;
      return sum;
    };
    // A font that arrives between two pictures changes them as well. So the first way is drawn again at the end, and
    // all of them again if it looks different.
    for (let attempt = 0; ; attempt++) {
      const [plain, ...others] = [await shoot(ways[0]!), await shoot(ways[1]!), await shoot(ways[2]!)];
      const isSettled = differing(plain.picture, (await shoot(ways[0]!)).picture) === 0;
      // Attempts 0 to 20 make 21 rounds of four pictures at most. After the last one the result
      // goes out unsettled, and the test fails instead of running on.
      if (!isSettled && attempt < 20) continue;
      return {
        isSettled,
        different: others.map(({ picture }) => differing(plain.picture, picture)),
        drawCalls: [plain, ...others].map(({ drawCalls }) => drawCalls),
        colors: new Set(plain.picture).size,
      };
    }
  }, WAYS);
  expect(seen.isSettled).toBe(true);
  expect(seen.different).toEqual([0, 0]);
  // Counts distinct byte values, of which there can be 256. A blank picture would be equal in all
  // three ways, and this keeps it from passing.
  expect(seen.colors).toBeGreaterThan(100);
  const [plain, flat, sorted] = seen.drawCalls;
  expect(flat).toBeLessThanOrEqual(plain!);
  expect(sorted).toBeLessThanOrEqual(flat!);
});
