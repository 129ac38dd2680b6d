import { BAG_MENU_INDEX } from '../../src/define/constant';
import { compare, median, type Row } from './measure';
import { onPage } from './page';

const MAX_OPEN_MS = 100;
const FRAME_MS = 1000 / 60;
/** Asking the page costs more than a frame does, so short steps are timed so many at once. */
const BATCH = 30;

/** A full bag in a real page. What counts is all that the page's thread does meanwhile, by that thread's own clock. */
export function bag(): Promise<Row[]> {
  return onPage('gallery.html?form=BagForm.empty', 'globalThis.galleryReady', async (page) => {
    const browser = await page.context().newCDPSession(page);
    await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
    const busy = async () =>
      1000 * (await browser.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value;
    const run = (step: string) => page.evaluate(`import('/tools/bench/bagInPage.ts').then((bag) => bag.${step})`);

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

    await run('stock()');
    const cards = await timeOf(`open(${BAG_MENU_INDEX.CARD})`, 7, 'close()');
    const props = await timeOf(`open(${BAG_MENU_INDEX.PROP})`, 7, 'close()');
    const frame = (await timeOf(`rest(${BATCH})`, 5)) / BATCH;
    const push = (await timeOf(`push(${BATCH})`, 5)) / BATCH;
    return [
      compare('opening a bag of 400 cards and 500 props, on the cards', cards, 'of', MAX_OPEN_MS, 1),
      compare('opening that bag on the props', props, 'of', MAX_OPEN_MS, 1),
      compare('a frame of that bag at rest', frame, 'of', FRAME_MS, 1),
      compare('a push of one prop into it, with the frame that shows it', push, 'of', FRAME_MS, 1),
    ];
  });
}
