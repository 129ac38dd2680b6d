import { COMPOSE_TYPE } from '../../src/define/client';
import { compare, type Row } from './measure';
import { onPage, stepsOf } from './page';

const MAX_MS = 100;
const ROUNDS = 7;
const FRAME_MS = 1000 / 60;
/** A call into the page takes longer than a frame, so this many short steps are timed at once. */
const BATCH = 30;

/** Times the compose house with 400 cards in a real page. */
export function compose(): Promise<Row[]> {
  return onPage('gallery.html?form=ComposeForm.mice', 'globalThis.galleryReady', async (page) => {
    const { run, timeOf } = await stepsOf(page, '/tools/bench/composeInPage.ts');
    await run('stock()');
    const opening = await timeOf(`open(${COMPOSE_TYPE.UPGRADE})`, ROUNDS, 'close()');
    const change = await timeOf(`turnTo(${COMPOSE_TYPE.UPGRADE})`, ROUNDS, `turnTo(${COMPOSE_TYPE.CARD_LEVEL})`);
    const push = (await timeOf(`push(${BATCH})`, 5, `turnTo(${COMPOSE_TYPE.UPGRADE})`)) / BATCH;
    return [
      compare('opening the compose house on 400 cards', opening, 'of', MAX_MS, 1),
      compare('changing its tab to those cards', change, 'of', MAX_MS, 1),
      compare('any news there, with the frame that shows it', push, 'of', FRAME_MS, 1),
    ];
  });
}
