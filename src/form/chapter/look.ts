/** Pictures and names that the campaign's screens share. */
import { MAPS_PER_CHAPTER } from '../../config/stageProgress';
import { baseData } from '../../data/baseData';
import { ALL_STARS } from '../../define/battle';
import { fixed } from '../../define/fixed';

export const chapterPicture = (name: string | number) => `image/form/chapter/${name}`;
export const mapTypeIcon = (mapType: number) => chapterPicture(`model_${mapType}`);
export const mapTypeName = (mapType: number) => fixed.distMapTypeData[mapType]?.mapTypeName ?? '';

/** The player's stars in one map type of a chapter, as "13/30". */
export const starsText = (mapType: number, chapterId: number) =>
  `${baseData.distChapterTypeStarCounts[mapType]?.[chapterId] ?? 0}/${ALL_STARS * MAPS_PER_CHAPTER}`;
