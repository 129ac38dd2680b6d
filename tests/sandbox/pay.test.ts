/*
 * Checks the balance of the game's tables by running payOf over the maps and comparing what they
 * pay. Most comparisons use pay per vitality, so that maps of different cost can be held against
 * each other. The last test adds up the experience of a campaign and asks which level it gives. No
 * server or player is involved.
 */
import { expect, test } from 'vitest';
import { tables } from '../../content/tables';
import { payOf } from '../../sandbox/logic/pay';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import type { ActivityInfo } from '../../src/config/records/activity';
import type { MapInfo } from '../../src/config/records/chapter';
import { ACTIVITY_ID, MAP_TYPE, ACTIVITY_VERIFY_TYPE as VERIFY } from '../../src/define';

const { NONE, BASE, NIGHTMARE, HELL, ELITE, PVP } = MAP_TYPE;
const maps = Object.values(tables.mapInfos as Record<number, MapInfo>);
/**
 * Maps with an index of 0 or less have no place in a chapter and are left out.
 */
const ofType = (type: MAP_TYPE) => maps.filter(({ mapType, index }) => mapType === type && index > 0);
/** The coins and the experience that a map pays for one vitality. */
const rates = (map: MapInfo) => {
  const { coin, exp } = payOf(map);
  return { coin: coin / map.costVitality, exp: exp / map.costVitality };
};

test.each([
  [1, 1, { coin: 320, exp: 60 }],
  [5, 10, { coin: 1700, exp: 350 }],
])('the normal stage %i-%i pays %o', (chapter, place, pay) => {
  const stage = ofType(BASE).find(({ chapterId, index }) => chapterId === chapter && index === place)!;
  expect(payOf(stage)).toEqual(pay);
});

test.each([
  ['nightmare', NIGHTMARE, BASE],
  ['hell', HELL, NIGHTMARE],
  ['elite', ELITE, BASE],
])('a vitality earns more on %s stages than on the easier ones', (_, harder, easier) => {
  for (const map of ofType(harder)) {
    const others = ofType(easier).filter(({ chapterId }) => chapterId === map.chapterId);
    // An elite stage is compared with all stages of its chapter, the others with the stage at the same place.
    for (const other of harder === ELITE ? others : others.filter(({ index }) => index === map.index)) {
      const [hard, easy] = [rates(map), rates(other)];
      // Coins and experience must both be strictly higher; an equal rate fails. The two answers
      // are kept apart so that a failure shows which one fell short.
      const earnsMore = { coin: hard.coin > easy.coin, exp: hard.exp > easy.exp };
      expect(earnsMore, `${map.mapName} and ${other.mapName}`).toEqual({ coin: true, exp: true });
    }
  }
});

test('no mode earns many times more than the campaign, and none next to nothing', () => {
  const paid = maps.filter(({ mapType, index }) => ![NONE, PVP].includes(mapType) && index > 0);
  const campaign = ofType(BASE).map((map) => rates(map).coin);
  for (const map of paid) {
    // A map that costs a ticket or one of the day's attempts is measured with the vitality of a usual stage.
    const rate = payOf(map).coin / (map.costVitality || ofType(BASE)[0]!.costVitality);
    // If the campaign paid between 10 and 20 coins per vitality, a map could pay up to 40 and
    // would have to pay more than 5.
    expect(rate, map.mapName).toBeLessThanOrEqual(2 * Math.max(...campaign));
    expect(rate, map.mapName).toBeGreaterThan(Math.min(...campaign) / 2);
  }
});

test('the weekly race of a chapter is open to whoever has won each stage before it once', () => {
  // Levels are looked up in this list, so it must be set before getRoleLevelByExp is called.
  analysesRoleConfig.arrExperienceList = tables.experiences;
  const races = Object.values(tables.activityInfos as Record<number, ActivityInfo>)
    .filter(({ activityId }) => activityId === ACTIVITY_ID.CHAPTER_RANK)
    .map(({ verifyActivityValues }) => verifyActivityValues);
  // The fixed number also keeps the loop from passing over an empty list.
  expect(races).toHaveLength(15);
  for (const { [VERIFY.CHAPTER_ID]: chapter = 0, [VERIFY.LIMIT_LEVEL]: lowest, [VERIFY.MAX_LEVEL]: highest } of races) {
    // For chapter 3 these are the stages of chapters 1 and 2, and the first stage of chapter 3.
    const won = ofType(BASE).filter(
      ({ chapterId, index }) => chapterId < chapter || (chapterId === chapter && index === 1),
    );
    const level = analysesRoleConfig.getRoleLevelByExp(won.reduce((sum, map) => sum + payOf(map).exp, 0));
    // The level must lie within both limits: too much experience would shut a player out just as
    // too little would.
    expect(level, `chapter ${chapter}`).toBeGreaterThanOrEqual(lowest!);
    expect(level, `chapter ${chapter}`).toBeLessThanOrEqual(highest!);
  }
});
