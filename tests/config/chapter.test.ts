/*
 * Checks three questions about maps: which one follows, how much may drop, and which enemies
 * appear. Each test starts with an empty AnalysesChapterConfig and fills in the maps, drops or
 * enemy groups it needs before asking. The answers depend on rules by map type, on the time passed
 * in, and on the progress of the player.
 */
import { beforeEach, expect, test } from 'vitest';
import { AnalysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { MAP_TYPE } from '../../src/define';

let chapters: AnalysesChapterConfig;
beforeEach(() => {
  chapters = new AnalysesChapterConfig();
});

const { BASE, ELITE, NIGHTMARE, HELL, MAGIC_TOWER, GUILD_BOSS, GODDESS_COPY } = MAP_TYPE;
/**
 * Each entry is map id, type, chapter and index. 11131, 20031 and 20102 are listed on purpose:
 * they have the next id after maps that must have no successor, so undefined there comes from a
 * rule and not from an empty lookup.
 */
const MAPS: [number, number, number, number][] = [
  [10105, BASE, 1, 5],
  [10106, BASE, 1, 6],
  [10110, BASE, 1, 10],
  [10111, NIGHTMARE, 1, 1],
  [10114, NIGHTMARE, 1, 4],
  [10131, ELITE, 1, 1],
  [10231, ELITE, 2, 1],
  [11030, HELL, 10, 10],
  [11031, ELITE, 10, 1],
  [11130, HELL, 11, 10],
  [11131, ELITE, 11, 1],
  [20030, MAGIC_TOWER, 100, 30],
  [20031, MAGIC_TOWER, 100, 31],
  [20101, GUILD_BOSS, 101, 1],
  [20102, GUILD_BOSS, 101, 2],
  [20203, GODDESS_COPY, 102, 3],
  [20204, GODDESS_COPY, 103, 1],
];

// After 10110 the progress decides: index 3 reached in the nightmare leads to index 4, which is
// 10114, and without progress the id simply goes up by one to 10111. An elite map leads to the
// same index one chapter on. From 20203 the next id is taken although it lies in another chapter.
test.each([
  ['the next of the chapter', 10105, [], 10106],
  [
    'the best nightmare map after the last campaign map',
    10110,
    [{ mapType: NIGHTMARE, chapterId: 1, chapterIndex: 3 }],
    10114,
  ],
  ['the next id when the nightmare is not begun', 10110, [], 10111],
  ['the next chapter in other modes', 10131, [], 10231],
  ['the next id after the last hell map', 11030, [], 11031],
  ['none beyond the campaign', 11130, [], undefined],
  ['none above the tower', 20030, [], undefined],
  ['none for guild battles', 20101, [], undefined],
  ['the next id for goddess maps', 20203, [], 20204],
])('next map: %s', (_, mapId, progress, next) => {
  for (const [id, mapType, chapterId, index] of MAPS) {
    chapters.updateMapInfo({ mapId: id, mapType, chapterId, index } as never);
  }
  expect(chapters.getNextMapInfoByMapId(mapId, progress)?.mapId).toBe(next);
});

test('drop limits: the highest of standing and event drops', () => {
  const award = (maxCount: number) => ({ battleDropType: 1, propID: 'p', maxCount });
  const drops = (...arrBattleDropDataList: object[]) => ({ battleDropType: 1, arrBattleDropDataList });
  // The award of 99 has type 1 inside a group of type 3 and must not count, or the limit of p
  // would be 99.
  const cards = {
    battleDropType: 3,
    arrBattleDropDataList: [{ battleDropType: 3, cardType: 101, maxCount: 4 }, award(99)],
  };
  chapters.initChapterConfig('battleDropInfos', { 1: { a: drops(award(5), award(2)), b: cards } });
  const event = (mapId: number, maxCount: number) => ({
    startTime: 10,
    endTime: 20,
    distActivityMapDropInfos: { [mapId]: { a: drops(award(maxCount)) } },
  });
  chapters.initChapterConfig('activityMapDropInfos', [event(2, 50), event(1, 7)]);
  // Limits of one prop are not added up: 5 and 2 give 5. Without a time no event counts.
  expect(chapters.getBattleDropLimitByMapId(1)).toEqual({
    distBattleDropLimits: { p: 5 },
    distBattleCardTypeMaxCount: { 101: 4 },
  });
  // At 20, the event's last moment, its 7 exceeds the standing 5. The 50 belongs to map 2 and has
  // no influence here.
  expect(chapters.getBattleDropLimitByMapId(1, 20).distBattleDropLimits).toEqual({ p: 7 });
  expect(chapters.getMapDropPropIdsByMapId(1)).toEqual({ p: 2 });
});

test('enemies of a map, each once', () => {
  const enemies = (...ids: string[]) => ids.map((enemyID) => ({ enemyID }));
  const waves = [{ arrSingleEnemyList: enemies('A', 'B', 'A') }, { arrSingleEnemyList: enemies('B') }];
  const group = { arrWaveEnemyList: waves, arrBossEnemyList: enemies('C') };
  chapters.setMapEnemyInfo(1, { arrEnemyGroupList: [group] } as never);
  // Bosses follow the waves, and repeats within a wave or across waves are dropped. The lookup by
  // id does keep them, so B is found twice.
  expect(chapters.getMapEnemyIDList(1)).toEqual(['A', 'B', 'C']);
  expect(chapters.getMapSingleEnemyById(1, 'B')).toHaveLength(2);
  expect(chapters.getMapEnemyIDList(2)).toEqual([]);
});
