/** Takes pictures of the game's pages as a player sees them, once everything has loaded and has stopped moving. */
import type { BrowserContext, Page } from 'playwright-core';

/** Long enough for a busy machine. */
export const LONGEST_WAIT_MS = 120_000;
/** In the game's own time. After a battle, the stars and the talk come last. */
const MOVING_IN_SECONDS = 5;

/**
 * Without a graphics card drawing takes nearly all the time, so a page only draws the frame that is photographed.
 * Before that its clock runs ahead.
 */
const PREPARE = `{
  localStorage.clear();
  const STEP_MS = 100;
  let [ahead, leap, isDrawn, onDrawn, onArrived] = [0, 0, false];
  const nextFrame = requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (frame) => nextFrame((now) => {
    if (isDrawn) return onDrawn();
    // The clock waits while something loads. Otherwise what comes after it would begin too late to be seen.
    const step = leap && dev.assets.isLoading ? 0 : Math.min(leap, STEP_MS);
    ahead += step;
    leap -= step;
    frame(now + ahead);
    if (!leap) onArrived?.();
  });
  const { prototype } = WebGL2RenderingContext;
  for (const name of ['clear', 'drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced']) {
    const draw = prototype[name];
    prototype[name] = function (...args) {
      if (!onDrawn) return;
      isDrawn = true;
      draw.apply(this, args);
    };
  }
  globalThis.leapAhead = (ms) => new Promise((resolve) => [leap, onArrived] = [ms, resolve]);
  globalThis.drawOnce = () => new Promise((resolve) => onDrawn = resolve);
}`;

/** Call this before the pages open. They remember nothing of each other. */
export const prepareForPhotographs = (context: BrowserContext) => context.addInitScript(PREPARE);

/** Takes a picture of the page, which stands still from then on. */
export async function photograph(page: Page, path: string): Promise<void> {
  await waitForFiles(page);
  await page.evaluate(`leapAhead(${MOVING_IN_SECONDS * 1000})`);
  // What has appeared meanwhile may need fonts and pictures of its own.
  await waitForFiles(page);
  // Texts are written anew only in the frame after their fonts have come.
  await page.evaluate('leapAhead(1)');
  await page.evaluate('drawOnce()');
  await page.screenshot({ path });
}

const waitForFiles = (page: Page) =>
  page.waitForFunction('!dev.assets.isLoading && document.fonts.status === "loaded"', null, {
    timeout: LONGEST_WAIT_MS,
  });
