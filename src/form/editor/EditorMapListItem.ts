import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo } from '../../config/records/chapter';
import { register } from '../../engine';
import { EditorRow } from './kit';

export interface MapEntry {
  mapId: number;
}

/** The maps of all its types, the lowest type first. */
export const mapsOf = (chapter: ChapterInfo | undefined): MapEntry[] =>
  Object.values(chapter?.distMapTypes ?? {}).flat();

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
