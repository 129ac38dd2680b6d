import { compare, type Row } from './measure';
import { onPage, stepsOf } from './page';

const FRAME_MS = 1000 / 60;
/** A call into the page takes longer than a frame, so this many short steps are timed at once. */
const BATCH = 20;

/** Times a long chat in a real page, with the town and its marquee behind it. */
export function chat(): Promise<Row[]> {
  return onPage('gallery.html?form=ChatForm', 'globalThis.galleryReady', async (page) => {
    const { run, timeOf } = await stepsOf(page, '/tools/bench/chatInPage.ts');
    await run('flood(1000)');
    const frame = (await timeOf(`rest(${BATCH})`, 5)) / BATCH;
    const line = (await timeOf(`talk(${BATCH})`, 5)) / BATCH;
    return [
      compare('a frame of the chat after 1,000 lines, at rest', frame, 'of', FRAME_MS, 1),
      compare('one more line in that chat, with its frame', line, 'of', FRAME_MS, 1),
    ];
  });
}
