/*
 * Fills one cell of the dungeon list and passes taps on to the list's callback. `updateItem` sets
 * the lock, and the tap handler reads `lockNode.active`, so the lock is state as well as
 * decoration.
 */
import { onTap, setPicture, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { LovePassMapInfo } from '../../config/records/game';
import { formMgr } from '../../core/formMgr';
import { roleValue } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { marryPicture } from './look';
import { isDungeonOpen } from './love';

/** One dungeon for couples. A cell without a dungeon shows only a lock. */
export class MarryPassGrid extends ScrollListItem<LovePassMapInfo | null> {
  passSprite!: Sprite;
  factsNode!: Node;
  mapNameLabel!: Label;
  vitalityLabel!: Label;
  quickBuyBtn!: Button;
  lockNode!: Node;
  lockLabel!: Label;

  override onLoad(): void {
    // A cell without a dungeon is locked by `updateItem`, so the callback gets a real dungeon and
    // `MarryPassForm` can take it apart without a check.
    onTap(this.node, () => !this.lockNode.active && this.callBack?.(this, this.itemData));
    onTap(this.quickBuyBtn, () => formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
  }

  override updateItem(dungeon: LovePassMapInfo | null, index: number): Promise<unknown> {
    super.updateItem(dungeon, index);
    // Null for an empty cell, and possibly missing for an unknown id, so the lines below allow for
    // both.
    const map = dungeon && analysesChapterConfig.getMapInfoById(dungeon.lovePassMapId);
    setShown(!dungeon || !isDungeonOpen(dungeon), this.lockNode);
    setShown(Boolean(map), this.factsNode);
    // Set in both cases, so that no level of an earlier dungeon stays when the cell is filled
    // again.
    this.lockLabel.text = dungeon ? `亲密度lv.${dungeon.passLoveLevel}开放` : '';
    this.mapNameLabel.text = map?.mapName;
    // The cost comes first, then what the player has: a cost of 20 with 150 left reads 20/150.
    this.vitalityLabel.text = map ? `${map.costVitality}/${roleValue(ROLE_BASE_ID.PASS_VITALITY)}` : '';
    return setPicture(this.passSprite, dungeon ? marryPicture(`marry_pic_${dungeon.passIndex}`) : '');
  }
}
register('MarryPassGrid', MarryPassGrid);
