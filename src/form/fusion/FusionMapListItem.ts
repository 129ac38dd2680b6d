/*
 * Draws one island of the picker and opens its auto battle. updateItem writes what is fixed for an
 * island, namely its name, picture and awards, and calls refreshItem for what progress can change:
 * stars, lock and button. The list can therefore refresh the rows without loading the pictures
 * again.
 */
import { onTap, setPicture, setShown } from '../../components/base';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { ALL_STARS } from '../../define/battle';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { mapAwards } from '../base/mapAwards';
import { fillItems } from '../base/PropGrid';
import { MapCell } from '../base/rows/MapCell';
import { tellLocked } from '../chapter/stageStart';
import { isUnlocked } from './season';

/**
 * The open status is checked at the tap and not when the row is drawn. A closed island gets
 * tellLocked instead of the award form.
 */
const openSweep = (map: MapInfo) =>
  battleServerData.checkMapOpenStatus(map)
    ? formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, map.mapId)
    : tellLocked(map);

/** There are six pictures of islands. They are used again from the seventh island on. */
const isletOf = ({ index }: MapInfo) => `image/form/fusion/islet_${1 + ((index - 1) % 6)}`;

/** An island, with the player's best stars there and what it brings. */
export class FusionMapListItem extends MapCell {
  isletSprite!: Sprite;
  mapNameLabel!: Label;
  starCountLabel!: Label;
  awardGridNode!: Node;
  lockNode!: Node;
  autoBattleBtn!: Button;

  /**
   * Makes the season's lock the rule for which rows may be chosen.
   */
  protected override canBeChosen = isUnlocked;

  override updateItem(map: MapInfo, index: number): Promise<unknown> {
    super.updateItem(map, index);
    this.refreshItem(map);
    this.mapNameLabel.text = map.mapName;
    // Indexes start at 1: island 6 gives islet_6, and island 7 gives (7 - 1) % 6 = 0 and so
    // islet_1. The picture isn't awaited; the returned promise covers only the awards.
    void setPicture(this.isletSprite, isletOf(map));
    onTap(this.autoBattleBtn, () => openSweep(map), { sound: null });
    return fillItems(this.awardGridNode, mapAwards(map.mapId, 'awardFirst'));
  }

  override refreshItem(map: MapInfo): void {
    // A locked island shows 0 stars, whatever battleServerData holds for it.
    const stars = isUnlocked(map) ? battleServerData.getMapStarById(map.mapId) : 0;
    this.starCountLabel.text = `${stars}/${ALL_STARS}`;
    setShown(!isUnlocked(map), this.lockNode);
    // Because a locked island has 0 stars, this button never appears together with the lock in the
    // same place.
    setShown(stars === ALL_STARS, this.autoBattleBtn);
  }
}
register('FusionMapListItem', FusionMapListItem);
