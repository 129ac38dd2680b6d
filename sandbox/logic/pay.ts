/** The coins and experience of a battle that is won, before `bonuses.ts` raises them for the player. */
import type { MapInfo } from '../../src/config/records/chapter';
import { CHAPTER_ID, MAP_TYPE } from '../../src/define';

/** What a point of vitality earns, compared with the normal stage at the same place. Other map types earn as much. */
const FACTORS: Record<number, number | undefined> = {
  [MAP_TYPE.NIGHTMARE]: 1.5,
  [MAP_TYPE.HELL]: 2,
  [MAP_TYPE.ELITE]: 1.5,
  // Pays more since it takes a ticket as well.
  [MAP_TYPE.DEMONIC]: 2,
  // Pays less since eighty of these may be won in a day, and more with a month card.
  [MAP_TYPE.FOUR_PASS]: 0.25,
};

/** What a normal stage costs. A battle that takes no vitality is paid as if it took this. */
const USUAL_VITALITY = 5;
const LAST_INDEX = 10;
/** The chapters of game modes have high numbers, but they are about as hard as this one. */
const MODES_CHAPTER = CHAPTER_ID.SUSHI_JUNGLE;

export function payOf({ mapType, chapterId, index, costVitality }: MapInfo): { coin: number; exp: number } {
  const chapter = chapterId <= CHAPTER_ID.SWEET_AIRPORT ? chapterId : MODES_CHAPTER;
  // An elite stage is the only one of its kind in the chapter, and closes it.
  const place = mapType === MAP_TYPE.ELITE ? LAST_INDEX : index;
  const share = ((FACTORS[mapType] ?? 1) * (costVitality || USUAL_VITALITY)) / USUAL_VITALITY;
  return {
    coin: Math.round((300 * chapter + 20 * place) * share),
    exp: Math.round((50 * chapter + 10 * place) * share),
  };
}
