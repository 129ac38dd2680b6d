import { afterEach, expect, test } from 'vitest';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { existingStage, isMapOpen } from '../../src/config/stageProgress';
import { MAP_TYPE, ROLE_BASE_ID } from '../../src/define';

const { BASE } = MAP_TYPE;

/** An operator's campaign: how many stages each of its chapters has. */
function layOut(...lengths: number[]): void {
  const maps = lengths.flatMap((length, i) =>
    Array.from({ length }, (_, n) => ({ mapId: 100 * (i + 1) + n, mapType: BASE, chapterId: i + 1, index: n + 1 })),
  );
  const pointsOf = (chapter: number) => maps.filter(({ chapterId }) => chapterId === chapter);
  const chapters = lengths.map((_, i) => [i + 1, { chapterId: i + 1, distMapTypes: { [BASE]: pointsOf(i + 1) } }]);
  analysesChapterConfig.initChapterConfig('mapInfos', Object.fromEntries(maps.map((map) => [map.mapId, map])));
  analysesChapterConfig.initChapterConfig('chapters', Object.fromEntries(chapters));
}

afterEach(() => layOut());

test.each([
  ['ten stages', 10, 10],
  ['fewer stages', 5, 5],
  ['more stages, all of which the server counts', 12, 11],
])('the next chapter opens after one with %s', (_, length, won) => {
  layOut(length, 10);
  const after = (index: number) => (id: number) => (id === ROLE_BASE_ID.COPY_CHAPTER_INDEX ? index : 1);
  const next = { mapType: BASE, chapterId: 2, index: 1 };
  const last = Math.min(length, 10);
  expect([last - 1, last, won].map((index) => isMapOpen(next, after(index)))).toEqual([false, true, true]);
});

test('a chapter without stages, or a number that the operator has left out, holds nobody up', () => {
  layOut(10, 0, 10);
  const reached = (id: number) => (id === ROLE_BASE_ID.COPY_CHAPTER_INDEX ? 10 : 1);
  const isOpen = () => isMapOpen({ mapType: BASE, chapterId: 3, index: 1 }, reached);
  const isOpenBehindEmpty = isOpen();
  delete analysesChapterConfig.distChapterInfos[2];
  expect([isOpenBehindEmpty, isOpen()]).toEqual([true, true]);
});

test.each([
  ['a new player whose campaign begins with a later chapter', [0, 10], 0, 0],
  ['a player in whose chapter the operator has taken out the stages', [10, 0, 10], 2, 4],
])('the next chapter is open to %s', (_, lengths, chapter, index) => {
  layOut(...lengths);
  const reached = (id: number) => (id === ROLE_BASE_ID.COPY_CHAPTER_INDEX ? index : chapter);
  const isOpen = (at: number) => isMapOpen({ mapType: BASE, chapterId: lengths.length, index: at }, reached);
  expect([isOpen(1), isOpen(2)]).toEqual([true, false]);
});

test('a stage that the operator has taken out of a chapter holds nobody up', () => {
  layOut(10, 10);
  for (const mapId of [104, 109, 200]) delete analysesChapterConfig.distMapInfos[mapId];
  const isOpenAfter = (won: number, chapterId: number, index: number) =>
    isMapOpen({ mapType: BASE, chapterId, index }, (id) => (id === ROLE_BASE_ID.COPY_CHAPTER_INDEX ? won : 1));
  expect([isOpenAfter(4, 1, 6), isOpenAfter(4, 1, 7), isOpenAfter(8, 2, 2), isOpenAfter(9, 2, 2)]).toEqual([
    true,
    false,
    false,
    true,
  ]);
});

test('a stage that an author has given to another chapter or type holds nobody up in the one that still lists it', () => {
  layOut(10, 10);
  analysesChapterConfig.distMapInfos[104]!.chapterId = 2;
  analysesChapterConfig.distMapInfos[109]!.mapType = MAP_TYPE.ELITE;
  const isOpenAfter = (won: number, chapterId: number, index: number) =>
    isMapOpen({ mapType: BASE, chapterId, index }, (id) => (id === ROLE_BASE_ID.COPY_CHAPTER_INDEX ? won : 1));
  expect([isOpenAfter(4, 1, 6), isOpenAfter(4, 1, 7), isOpenAfter(9, 2, 1)]).toEqual([true, false, true]);
});

test('what a stage opens that an operator lacks opens at the last one before it', () => {
  layOut(5, 12);
  const stages = [
    [1, 4],
    [1, 9],
    [2, 10],
    [4, 3],
  ];
  const existing = stages.map(([chapterId = 0, chapterIndex = 0]) => existingStage({ chapterId, chapterIndex }));
  expect(existing.map((stage) => [stage.chapterId, stage.chapterIndex])).toEqual([
    [1, 4],
    [1, 5],
    [2, 10],
    [2, 10],
  ]);
});
