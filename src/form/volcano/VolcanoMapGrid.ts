/*
 * Shows one map as a point on the scene, at the place that the chapter tables give. The grey of
 * its picture is also its lock: VolcanoForm sets it through updateMapOpenStatus, and canBeChosen
 * reads it back.
 */
import { setPicture } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { type Label, register, type Sprite } from '../../engine';
import { MapCell } from '../base/rows/MapCell';
import { MAP_COUNT } from './family';

/** The point of a map on the picture. The tables say where it stands. */
export class VolcanoMapGrid extends MapCell {
  pointSprite!: Sprite;
  mapNameLabel!: Label;

  override updateItem(map: MapInfo, slot: number): Promise<void> {
    super.updateItem(map, slot);
    const { mapId, mapType, chapterId, index, mapName } = map;
    const place = analysesChapterConfig.getChapterInfoByIdType(chapterId, mapType)?.find((one) => one.mapId === mapId);
    // A map without an entry in the tables leaves the node where it is.
    if (place) this.node.setPosition(place.x, place.y);
    this.mapNameLabel.text = mapName;
    return setPicture(
      this.pointSprite,
      `texture/form/volcano/map_type_${mapType}_${index < MAP_COUNT ? 'index' : 'end'}`,
    );
  }

  updateMapOpenStatus(isOpen: boolean): void {
    this.pointSprite.grey = !isOpen;
  }

  protected override canBeChosen(): boolean {
    // There is no separate flag, so greying the picture for any other reason would also lock the
    // map.
    return !this.pointSprite.grey;
  }
}
register('VolcanoMapGrid', VolcanoMapGrid);
