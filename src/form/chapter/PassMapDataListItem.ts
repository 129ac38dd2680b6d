/*
 * Shows one won stage as a row with its name, stars and time. The stars appear twice, as a number
 * and as pictures, both from `mapStar`.
 */
import { showStars } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { minutesAndSeconds } from '../../core/timeUtil';
import { type Label, type Node, register } from '../../engine';
import type { MapData } from '../../protocols/records';

export class PassMapDataListItem extends ScrollListItem<MapData> {
  mapNameLabel!: Label;
  starsNode!: Node;
  mapStarLabel!: Label;
  passTimeLabel!: Label;

  override updateItem(record: MapData, index: number): void {
    super.updateItem(record, index);
    // The name is looked up in the configuration by the record's `mapId`; an unknown stage gets an
    // empty name instead of an error.
    this.mapNameLabel.text = analysesChapterConfig.getMapInfoById(record.mapId)?.mapName ?? '';
    this.mapStarLabel.text = `${record.mapStar}星`;
    this.passTimeLabel.text = minutesAndSeconds(record.passTime);
    showStars(this.starsNode, record.mapStar);
  }
}
register('PassMapDataListItem', PassMapDataListItem);
