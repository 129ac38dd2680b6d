/*
 * Checks which stage `autoBattleStage` picks when the one after the last stage won is absent from
 * the config. The test fills the map and chapter tables with a few stages, fakes the player's
 * progress, and compares the chosen map id.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { roleServerData } from '../../../src/data/roleServerData';
import { MAP_TYPE } from '../../../src/define';
import { autoBattleStage } from '../../../src/form/town/openGuideRules';

const { BASE } = MAP_TYPE;

test.each([
  ['a stage in the middle', 2, 4, 206],
  ['the first stage of the next chapter', 2, 6, 302],
])('automatic battles go on behind %s that the operator has taken out', (_, chapterId, chapterIndex, next) => {
  // 205 and 301 are left out. After 2-4 the choice must skip 205 and give 206; after 2-6 chapter 2
  // has ended, and 302 is the first stage there is in chapter 3.
  const places = [201, 202, 203, 204, 206, 302, 303];
  const maps = places.map((mapId) => ({
    mapId,
    mapType: BASE,
    chapterId: Math.floor(mapId / 100),
    index: mapId % 100,
  }));
  const chapters = [2, 3].map((id) => ({
    chapterId: id,
    distMapTypes: { [BASE]: maps.filter((map) => map.chapterId === id) },
  }));
  analysesChapterConfig.initChapterConfig('mapInfos', Object.fromEntries(maps.map((map) => [map.mapId, map])));
  analysesChapterConfig.initChapterConfig('chapters', Object.fromEntries(chapters.map((one) => [one.chapterId, one])));
  const passed = vi.spyOn(roleServerData, 'getPassedMap').mockReturnValue({ mapType: BASE, chapterId, chapterIndex });
  // Spy and tables are shared state, so they are reset even when the expectation fails.
  onTestFinished(() => {
    passed.mockRestore();
    for (const name of ['mapInfos', 'chapters']) analysesChapterConfig.initChapterConfig(name, {});
  });
  expect(autoBattleStage(BASE).stage?.mapId).toBe(next);
});
