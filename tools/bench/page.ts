import type { Page } from 'playwright-core';
import { createServer } from 'vite';
import { openBrowser } from '../browser';
import { standInServers } from '../standInServers';

/** Measures on a page of the project. Its canvas is small: the time of the graphics card is not what is measured. */
export async function onPage<T>(path: string, ready: string, measure: (page: Page) => Promise<T>): Promise<T> {
  const vite = await createServer({
    logLevel: 'warn',
    server: { port: 0, hmr: false, watch: null },
    plugins: [standInServers()],
  });
  await vite.listen();
  const browser = await openBrowser();
  try {
    const page = await browser.newPage({ viewport: { width: 400, height: 180 } });
    await page.goto(`${vite.resolvedUrls?.local[0]}${path}`);
    await page.waitForFunction(ready);
    return await measure(page);
  } finally {
    await browser.close();
    await vite.close();
  }
}
