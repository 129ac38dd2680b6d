import { COMPOSE_TYPE } from '../../src/define/constant';
import { compare, median, type Row } from './measure';
import { onPage } from './page';

const MAX_MS = 100;
const ROUNDS = 7;

/** The compose house with 400 cards in a real page; all that the page's thread does meanwhile counts. */
export function compose(): Promise<Row[]> {
  return onPage('gallery.html?form=ComposeForm.mice', 'globalThis.galleryReady', async (page) => {
    const browser = await page.context().newCDPSession(page);
    await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
    const busy = async () =>
      1000 * (await browser.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value;
    const run = (step: string) =>
      page.evaluate(`import('/tools/bench/composeInPage.ts').then((house) => house.${step})`);

    async function timeOf(before: string, step: string): Promise<number> {
      const times: number[] = [];
      while (times.length < ROUNDS) {
        await run(before);
        const begun = await busy();
        await run(step);
        times.push((await busy()) - begun);
      }
      return median(times);
    }

    await run('stock()');
    const opening = await timeOf('close()', `open(${COMPOSE_TYPE.UPGRADE})`);
    const change = await timeOf(`turnTo(${COMPOSE_TYPE.CARD_LEVEL})`, `turnTo(${COMPOSE_TYPE.UPGRADE})`);
    return [
      compare('opening the compose house on 400 cards', opening, 'of', MAX_MS, 1),
      compare('changing its tab to those cards', change, 'of', MAX_MS, 1),
    ];
  });
}
