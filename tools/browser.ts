/** A page in the machine's own Chromium, for screenshots, measurements and browser tests. */
import { chromium, type Page } from 'playwright-core';
import { ensureBrowser } from './setup.mjs';

/** Machines without a graphics card draw WebGL in software. */
const ARGS = ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist'];

export async function openBrowser(env: Record<string, string> = {}) {
  return chromium.launch({ executablePath: ensureBrowser(), args: ARGS, env: { ...process.env, ...env } });
}

/** For what is counted or lost on the way of a player: a game that is to save data reads nothing ahead. */
export async function saveData(page: Page): Promise<void> {
  const device = await page.context().newCDPSession(page);
  await device.send('Emulation.setDataSaverOverride', { dataSaverEnabled: true });
}

/** Collects what goes wrong on the page, so that a test can ask for it. */
export function watchErrors(page: Page): string[] {
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(String(error)));
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(message.text());
  });
  return errors;
}

/** Runs in the page before its own scripts: on such a device the game fetches no font of its own. */
export function hasChineseFont(): void {
  // A low, flat stroke. Some browsers measure it down to the baseline.
  const strokeOfOne = { actualBoundingBoxAscent: 44, actualBoundingBoxDescent: 0 };
  for (const [side, value] of Object.entries(strokeOfOne))
    Object.defineProperty(TextMetrics.prototype, side, { value });
}
