/** Pictures and names that the campaign's screens share. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { baseData } from '../../data/baseData';
import { ALL_STARS } from '../../define/battle';
import { fixed } from '../../define/fixed';

export const chapterPicture = (name: string | number) => `image/form/chapter/${name}`;
export const mapTypeIcon = (mapType: number) => chapterPicture(`model_${mapType}`);
export const mapTypeName = (mapType: number) => fixed.distMapTypeData[mapType]?.mapTypeName ?? '';

/** The player's stars in one map type of a chapter, as "13/30". */
export function starsText(mapType: number, chapterId: number): string {
  const maps = analysesChapterConfig.getMapInfoByType(mapType, chapterId);
  return `${baseData.distChapterTypeStarCounts[mapType]?.[chapterId] ?? 0}/${ALL_STARS * maps.length}`;
}
