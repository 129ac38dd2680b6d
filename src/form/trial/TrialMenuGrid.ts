/*
 * Fills one tablet with the name of its stage and the head of its boss. The name appears at once,
 * while the head has to wait for a lookup.
 */
import { newestRequest, setPicture } from '../../components/base';
import type { MapInfo } from '../../config/records/chapter';
import { AUDIO_FILE_PATH } from '../../define';
import { type Label, register, type Sprite } from '../../engine';
import { MapCell } from '../base/rows/MapCell';
import { bossOf } from '../base/standingFigure';

/** A stage of the ruins, with the head of its boss. */
export class TrialMenuGrid extends MapCell {
  chapterNameLabel!: Label;
  bossHeadSprite!: Sprite;
  protected override tapSound = AUDIO_FILE_PATH.BUTTON;

  override async updateItem(map: MapInfo, index: number): Promise<void> {
    super.updateItem(map, index);
    this.chapterNameLabel.text = map.mapName;
    // This mark is taken before the wait. If the cell is given another map while bossOf is
    // pending, the late answer is dropped and cannot put the wrong head on the tablet.
    const isNewest = newestRequest(this);
    const boss = await bossOf(map.mapId);
    if (isNewest()) await setPicture(this.bossHeadSprite, boss ? `image/boss_head/${boss}` : '');
  }
}
register('TrialMenuGrid', TrialMenuGrid);
