import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { MAP_TYPE } from '../../../define';

/** Where the maps of a chapter stand on its picture. A chapter has at most as many maps as there are places here. */
export const POINT_PLACES = [
  [-163, -26],
  [-95, 0],
  [-7, 30],
  [80, -20],
  [165, 0],
] as const;

/** Scale and place of the node that holds `POINT_PLACES`, on the chapter's picture of 744 x 332. */
export const TRAIL = { scale: 1.7, at: [0, -36] } as const;
/** The scale of the pots that mark the maps, so that there is room between them. */
export const POT_SCALE = 0.7;

/** The maps of a chapter in their order. */
export const trailOf = (chapterId: number): MapInfo[] =>
  analysesChapterConfig.getMapInfoByType(MAP_TYPE.GUILD_EXPEDITION, chapterId);

/** The map that is fought next. After the last map, a new run begins. */
export const nextOnTrail = (trail: readonly MapInfo[], progress = 0): MapInfo | undefined =>
  trail[progress % trail.length];
