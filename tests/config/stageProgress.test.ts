/*
 * Pins down which stages a player may enter and what a win changes, from his counters alone. Both
 * functions read progress through a getter, so a plain record can play the part of the player.
 * Each table row names two neighbouring stages, the first open and the second closed, which fixes
 * the border exactly.
 */
import { expect, test } from 'vitest';
import { isMapOpen, progressAfter } from '../../src/config/stageProgress';
import { ROLE_BASE_ID as ID, MAP_TYPE } from '../../src/define';

const { BASE, NIGHTMARE, HELL, FUSION } = MAP_TYPE;
/**
 * A counter that is not set reads as 0, as for a new player.
 */
const counters = (values: Partial<Record<ID, number>>) => (id: ID) => values[id] ?? 0;

// Nightmare also waits for the normal chapter; reaching that chapter is enough, as
// COPY_CHAPTER_INDEX is still 0 in the row that opens 2-1.
test.each<[string, Partial<Record<ID, number>>, MAP_TYPE, [number, number], [number, number]]>([
  ['a new player', {}, BASE, [1, 1], [1, 2]],
  ['within a chapter', { [ID.COPY_CHAPTER]: 2, [ID.COPY_CHAPTER_INDEX]: 4 }, BASE, [2, 5], [2, 6]],
  ['after a chapter that is not done', { [ID.COPY_CHAPTER]: 2, [ID.COPY_CHAPTER_INDEX]: 9 }, BASE, [2, 10], [3, 1]],
  ['after a chapter', { [ID.COPY_CHAPTER]: 2, [ID.COPY_CHAPTER_INDEX]: 10 }, BASE, [3, 1], [3, 2]],
  ['a nightmare whose normal chapter is not reached', { [ID.NIGHTMARE_CHAPTER_INDEX]: 10 }, NIGHTMARE, [1, 10], [2, 1]],
  [
    'a nightmare whose normal chapter is reached',
    { [ID.NIGHTMARE_CHAPTER_INDEX]: 10, [ID.COPY_CHAPTER]: 2 },
    NIGHTMARE,
    [2, 1],
    [2, 2],
  ],
  ['hell behind the nightmare', { [ID.HELL_CHAPTER_INDEX]: 10, [ID.COPY_CHAPTER]: 2 }, HELL, [1, 10], [2, 1]],
  ['the floating islands, which begin with two', {}, FUSION, [1, 2], [1, 3]],
])('the last open stage and the one after it: %s', (_, values, mapType, ...places) => {
  const isOpen = ([chapterId, index]: [number, number]) => isMapOpen({ mapType, chapterId, index }, counters(values));
  expect(places.map(isOpen)).toEqual([true, false]);
});

test('only a win on an open stage that is new to the player moves his progress', () => {
  // Chapter 1 is won up to stage 10, so 1-3 brings nothing new, 2-1 is open and counts, and 2-2 is
  // still closed.
  const player = counters({ [ID.COPY_CHAPTER]: 1, [ID.COPY_CHAPTER_INDEX]: 10 });
  const after = (chapterId: number, index: number) => progressAfter({ mapType: BASE, chapterId, index }, player);
  expect([after(1, 3), after(2, 1), after(2, 2)]).toEqual([
    {},
    { [ID.COPY_CHAPTER]: 2, [ID.COPY_CHAPTER_INDEX]: 1 },
    {},
  ]);
});
