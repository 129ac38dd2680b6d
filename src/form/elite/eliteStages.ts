import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { baseData } from '../../data/baseData';
import { ELITE_OPEN_STARS, MAP_TYPE } from '../../define';

/** Three stars on ten stages of each of the three kinds. */
export const FULL_CHAPTER_STARS = 90;

export const eliteMapOf = (chapterId: number): MapInfo | undefined =>
  analysesChapterConfig.getMapInfoByType(MAP_TYPE.ELITE, chapterId)[0];

/** The player's stars in the chapter's normal, nightmare and hell stages together. */
export const starsOf = (chapterId: number) => baseData.distChapterStarCounts[chapterId] ?? 0;

export const isEliteOpen = (chapterId: number) => starsOf(chapterId) >= ELITE_OPEN_STARS;
