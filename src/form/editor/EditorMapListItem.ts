import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo, MapInfo } from '../../config/records/chapter';
import { register } from '../../engine';
import { EditorRow } from './kit';

export interface MapEntry {
  mapId: number;
}

/** All maps that a chapter lists, the lowest map type first. */
export const mapsOf = (chapter: ChapterInfo | undefined): MapEntry[] =>
  Object.values(chapter?.distMapTypes ?? {}).flat();

/** All maps of a chapter. Maps that the chapter doesn't list come last: nothing else in the editor leads to them. */
export function editableMapsOf(chapterId: number): MapEntry[] {
  const listed = mapsOf(analysesChapterConfig.getChapterInfoById(chapterId));
  const isUnlisted = (map: MapInfo) => map.chapterId === chapterId && !listed.some(({ mapId }) => mapId === map.mapId);
  return [...listed, ...Object.values(analysesChapterConfig.distMapInfos).filter(isUnlisted)];
}

/** A row with the name and id of a map. */
export class EditorMapListItem extends EditorRow<MapEntry> {
  protected captionOf({ mapId }: MapEntry): string {
    return `${analysesChapterConfig.getMapInfoById(mapId)?.mapName ?? ''}${mapId}`;
  }

  protected override shows({ mapId }: MapEntry): boolean {
    return mapId === this.itemData?.mapId;
  }
}
register('EditorMapListItem', EditorMapListItem);
