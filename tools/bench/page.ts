import type { Page } from 'playwright-core';
import { createServer } from 'vite';
import { openBrowser } from '../browser';
import { standInServers } from '../standInServers';
import { median } from './measure';

/** Measures on a page of the project. Its canvas is small, since the time of the graphics card is not measured. */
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

/** Runs and times the steps of a module in the page. The time is that for which the page's thread is busy. */
export async function stepsOf(page: Page, module: string) {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
  const busy = async () =>
    1000 * (await browser.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value;
  const run = (step: string) => page.evaluate(`import('${module}').then((steps) => steps.${step})`);

  async function timeOf(step: string, rounds: number, before?: string): Promise<number> {
    const times: number[] = [];
    while (times.length < rounds) {
      if (before) await run(before);
      const begun = await busy();
      await run(step);
      times.push((await busy()) - begun);
    }
    return median(times);
  }
  return { run, timeOf };
}
