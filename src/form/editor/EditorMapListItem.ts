import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo, MapInfo } from '../../config/records/chapter';
import { register } from '../../engine';
import { EditorRow } from './kit';

export interface MapEntry {
  mapId: number;
}

/** The maps of all its types, the lowest type first. */
export const mapsOf = (chapter: ChapterInfo | undefined): MapEntry[] =>
  Object.values(chapter?.distMapTypes ?? {}).flat();

/** After them come the maps that name the chapter and are not listed by it: nothing else would lead to those. */
export function editableMapsOf(chapterId: number): MapEntry[] {
  const listed = mapsOf(analysesChapterConfig.getChapterInfoById(chapterId));
  const isUnlisted = (map: MapInfo) => map.chapterId === chapterId && !listed.some(({ mapId }) => mapId === map.mapId);
  return [...listed, ...Object.values(analysesChapterConfig.distMapInfos).filter(isUnlisted)];
}

/** A map of a chapter, by its name and id. */
export class EditorMapListItem extends EditorRow<MapEntry> {
  static prefabPath = 'prefabs/form/editor/EditorMapListItem';

  protected captionOf({ mapId }: MapEntry): string {
    return `${analysesChapterConfig.getMapInfoById(mapId)?.mapName ?? ''}${mapId}`;
  }

  protected override shows({ mapId }: MapEntry): boolean {
    return mapId === this.itemData?.mapId;
  }
}
register('EditorMapListItem', EditorMapListItem);
