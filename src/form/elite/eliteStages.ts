import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { baseData } from '../../data/baseData';
import { ELITE_OPEN_STARS, MAP_TYPE } from '../../define';
import { ALL_STARS } from '../../define/battle';

/** Ten stages of each of the three kinds. */
const FULL_CHAPTER_STARS = 90;

export const eliteMapOf = (chapterId: number): MapInfo | undefined =>
  analysesChapterConfig.getMapInfoByType(MAP_TYPE.ELITE, chapterId)[0];

/** The player's stars in the chapter's normal, nightmare and hell stages together. */
export const starsOf = (chapterId: number) => baseData.distChapterStarCounts[chapterId] ?? 0;

/** How many stars the chapter has. An operator's may have fewer stages. */
export function allStarsOf(chapterId: number): number {
  const { distMapTypes = {} } = analysesChapterConfig.getChapterInfoById(chapterId) ?? {};
  const stages = Object.entries(distMapTypes).flatMap(([type, maps]) => (Number(type) === MAP_TYPE.ELITE ? [] : maps));
  return Math.min(FULL_CHAPTER_STARS, ALL_STARS * stages.length);
}

/** How many stars open the chapter's elite stage. */
export const openingStarsOf = (chapterId: number) => Math.min(ELITE_OPEN_STARS, allStarsOf(chapterId));

export const isEliteOpen = (chapterId: number) => starsOf(chapterId) >= openingStarsOf(chapterId);
