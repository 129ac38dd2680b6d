/*
 * Draws one offer of the group sale. updateItem sets what belongs to the goods themselves, such as
 * name, price and discount, and ends with refreshItem, which rewrites just the two counts. These
 * are read from the server data at each refresh, not from the goods, and count as 0 while that
 * data is missing.
 */
import { onTap } from '../../components/base';
import { showPrice } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import type { FullGroupBuyPropInfo } from '../../config/records/activity';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { propNameOf, propRecord } from '../../data/items';
import { COST_TYPE } from '../../define';
import { type Button, type Label, type Node, register } from '../../engine';
import { showItem } from '../base/PropGrid';

/** `stock` is the number that is left for all players; `bought` is what this player has. */
const standingOf = ({ uniqueId = 0, awardIndex }: FullGroupBuyPropInfo) => ({
  stock: activityServerData.getFullGroupBuyOpenDataByUid(uniqueId)?.distAwardIndexCount[awardIndex] ?? 0,
  bought: activityServerData.getFullGroupBuyDataByUid(uniqueId, awardIndex)?.buyCount ?? 0,
});

export class FullGroupGrid extends ScrollListItem<FullGroupBuyPropInfo> {
  propNameLabel!: Label;
  fullCostLabel!: Label;
  discountLabel!: Label;
  stockLabel!: Label;
  buyCountLabel!: Label;
  propViewNode!: Node;
  priceNode!: Node;
  buyBtn!: Button;

  override updateItem(goods: FullGroupBuyPropInfo, index: number): void {
    super.updateItem(goods, index);
    const { propID, propCount, costType, costValue = 0, fullCostValue } = goods;
    // Set again with each update, so that a tap passes on the goods that the cell shows now.
    onTap(this.buyBtn, () => this.callBack?.(this, goods, index));
    this.propNameLabel.text = propNameOf(propID);
    this.fullCostLabel.text = `原价:${fullCostValue}`;
    // The price in tenths of the full price, rounded up so that the discount never looks larger
    // than it is: 75 of 100 gives 7.5 and shows 8折. Without a full price the current one is the
    // divisor, which gives 10折; the final 1 avoids dividing by zero when both are 0.
    this.discountLabel.text = `${Math.ceil((10 * costValue) / (fullCostValue || costValue || 1))}折`;
    // Coin prices are shortened by toFixedWan; in other currencies the number is shown as it is.
    showPrice(this.priceNode, costType, costType === COST_TYPE.COIN ? MathUtil.toFixedWan(costValue) : costValue);
    showItem(this.propViewNode, propRecord(propID, propCount));
    this.refreshItem(goods);
  }

  override refreshItem(goods: FullGroupBuyPropInfo): void {
    const { stock, bought } = standingOf(goods);
    this.stockLabel.text = `余:${stock}`;
    this.buyCountLabel.text = `抢购:${bought}/${goods.buyMaxCount}`;
  }
}
register('FullGroupGrid', FullGroupGrid);
