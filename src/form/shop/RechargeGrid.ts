/*
 * Draws one recharge tier as a cell of a scroll list and reports taps on it. `updateItem` writes
 * the tier's amounts, price, tag and picture into the cell. The tap handler looks up the tier at
 * the time of the tap, so a cell that is filled anew reports the tier it shows by then.
 */
import { onTap, setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { RechargeInfo } from '../../config/records/role';
import { type Label, type Node, register, type Sprite } from '../../engine';
import { showYuan } from '../base/yuan';
import { doubleEntries } from './tiers';

export class RechargeGrid extends ScrollListItem<RechargeInfo> {
  moneyLabel!: Label;
  giveLabel!: Label;
  rechargeValueLabel!: Label;
  douYinNode!: Node;
  doubleNode!: Node;
  iconSprite!: Sprite;

  override onLoad(): void {
    onTap(this.node, () => this.itemData && this.callBack?.(this, this.itemData));
  }

  override updateItem(tier: RechargeInfo, index = 0): void {
    super.updateItem(tier, index);
    // A tier with index 0 blanks the cell, and the return below leaves its labels as they were.
    this.node.active = tier.index > 0;
    if (!this.node.active) return;
    this.moneyLabel.text = tier.money;
    this.giveLabel.text = `+${tier.money}`;
    showYuan(this, tier.rechargeValue, `¥${tier.rechargeValue}`);
    this.doubleNode.active = doubleEntries(tier).length > 0;
    // Not awaited, so the texts don't wait for the picture.
    void setPicture(this.iconSprite, `image/form/recharge/${tier.icon}`);
  }
}
register('RechargeGrid', RechargeGrid);
