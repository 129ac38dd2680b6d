/*
 * Checks reading ahead from two sides: what was asked for early, and what turned out to be needed.
 * The first test notes the device's list when the start page stands, then plays on to the first
 * battle and compares each file read on the way with that list. The second compares the wishes
 * with the chapter pictures that the opened form shows.
 */
import { expect, test, vi } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';
import { ahead, assets, view } from '../../src/engine';
import { device } from '../../src/engine/headless';
import { CHAPTER_WIDTH } from '../../src/form/chapter/strip';
import { readAhead } from '../../src/startup/readAhead';
import { followUntil } from '../form/guide/fixture';
import { pressStart, startPage } from '../net/wholeGame';
import { openLoggedOut } from '../play/openAs';
import { after } from '../play/progress';
import { inTown } from '../town/fixture';

/**
 * Wishes are patterns. Those for scripts are told by their beginning and stay out of the
 * comparison with the asset addresses.
 */
const isScript = (wish: RegExp) => wish.source.startsWith('assets');

test('behind the login, all that a newcomer needs up to his first battle is read ahead, apart from sounds', async () => {
  const read = vi.spyOn(ahead, 'read');
  const me = await startPage(() => openLoggedOut('fresh'));
  // A copy, taken before the start is pressed: what is read ahead later must not count as early.
  const early = [...device().ahead];
  const reads = (['readText', 'readBytes', 'readPicture'] as const).map((name) => vi.spyOn(device(), name));
  await pressStart(me);
  await followUntil(me, 'fight');
  const needed = reads.flatMap(({ mock }) => mock.calls.map(([url]) => url));
  // Without this, spies that saw no reads would let the next check pass on an empty list.
  expect(needed.length).toBeGreaterThan(20);
  expect(needed.filter((url) => !early.includes(url))).toEqual([]);

  const wishes = read.mock.calls.flatMap(([list]) => list);
  const files = assets.addresses;
  expect(wishes.filter((wish) => !isScript(wish) && !files.some((file) => wish.test(file)))).toEqual([]);
});

test.each([1, 3, 5])('in the town, the chapters are read ahead that a player in chapter %i sees first', async (own) => {
  const read = vi.spyOn(ahead, 'read');
  readAhead();
  const { me } = await inTown('demo', after(own, 5));
  const wishes = read.mock.lastCall![0];
  await me.tap('chapterBtn');
  const { currentChapterId, arrChapterMapViewList: views } = formMgr.getComponentByUid(FormPath.CHAPTER_FORM)!;
  // Two centred boxes overlap while their centres are less than half their summed widths apart, so
  // chapters cut by the edge count as seen.
  const edge = (view.width + CHAPTER_WIDTH) / 2;
  const seen = views.filter(({ node }) => Math.abs(node.worldPosition.x - view.width / 2) < edge);
  // The hyphen closes the number, since "chapter_1" also begins "chapter_10".
  const files = seen.map(({ chapterInfo }) => `chapter/chapter_${chapterInfo!.chapterId}-`);
  expect({ currentChapterId, seen: files.length }).toEqual({ currentChapterId: own, seen: 2 });
  expect(files.filter((file) => !wishes.some((wish) => wish.test(file)))).toEqual([]);
});
