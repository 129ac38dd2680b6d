/** What the town shows after its files were lost on a bad line. */
import { afterEach, expect, test, vi } from 'vitest';
import { FileGone, Node, Sprite } from '../../src/engine';
import { device, drawnNames, play } from '../../src/engine/headless';
import { enterTown } from '../../src/gallery/enterTown';
import { TownAssets } from '../../src/scene/town/parts';
import { openAs } from '../play/openAs';

const PICTURE = 'chapter/chapter_2';
const OFFLINE = new TypeError('Failed to fetch');

afterEach(() => vi.restoreAllMocks());

/** For so many seconds no picture comes. Returns when `PICTURE` is asked for, in seconds from now. */
function losePictures(seconds: number, error: Error): number[] {
  const backend = device();
  const [start, read] = [backend.now(), backend.readPicture.bind(backend)];
  const asked: number[] = [];
  vi.spyOn(backend, 'readPicture').mockImplementation(async (url) => {
    const time = (backend.now() - start) / 1000;
    if (url.includes(PICTURE)) asked.push(Math.round(time));
    if (time < seconds) throw error;
    return read(url);
  });
  return asked;
}

test('if the line breaks as the town appears, the player, his pet and his name are there soon after it is back', async () => {
  const me = await openAs();
  losePictures(8, OFFLINE);
  await me.finish(enterTown());
  await me.wait(16);
  expect(drawnNames()).toEqual(expect.arrayContaining(['CurrentPetView', 'EQUIP_NODE2', 'RoleNameNode']));
});

test.each([
  ['the line has lost is asked for until the player leaves', OFFLINE, [0, 1, 3, 7, 15, 31, 61, 91]],
  ["the server doesn't have is asked for once", new FileGone(), [0]],
])('a picture that %s', async (_, error, times) => {
  await openAs();
  const asked = losePictures(Number.POSITIVE_INFINITY, error);
  const art = new TownAssets();
  void art.showPicture(new Node().addComponent(Sprite), PICTURE);
  await play(100);
  art.release();
  await play(40);
  expect(asked).toEqual(times);
});
