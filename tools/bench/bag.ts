import { BAG_MENU_INDEX } from '../../src/define/client';
import { compare, type Row } from './measure';
import { onPage, stepsOf } from './page';

const MAX_OPEN_MS = 100;
const FRAME_MS = 1000 / 60;
/** A call into the page takes longer than a frame, so this many short steps are timed at once. */
const BATCH = 30;

/** Times a full bag in a real page. */
export function bag(): Promise<Row[]> {
  return onPage('gallery.html?form=BagForm.empty', 'globalThis.galleryReady', async (page) => {
    const { run, timeOf } = await stepsOf(page, '/tools/bench/bagInPage.ts');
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
