import { onTap } from '../../components/base';
import { showPrice } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import type { FullGroupBuyPropInfo } from '../../config/records/activity';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { COST_TYPE } from '../../define';
import { type Button, type Label, type Node, register } from '../../engine';
import { propNameOf, propRecord } from '../base/items';
import { showItem } from '../base/PropGrid';

export class FullGroupGrid extends ScrollListItem<FullGroupBuyPropInfo> {
  propNameLabel: Label | null = null;
  fullCostLabel: Label | null = null;
  discountLabel: Label | null = null;
  stockLabel: Label | null = null;
  buyCountLabel: Label | null = null;
  propViewNode: Node | null = null;
  priceNode: Node | null = null;
  buyBtn: Button | null = null;

  override updateItem(goods: FullGroupBuyPropInfo, index: number): void {
    super.updateItem(goods, index);
    const { propID, propCount, costType, costValue = 0, fullCostValue } = goods;
    onTap(this.buyBtn, () => this.callBack?.(this, goods, index));
    this.propNameLabel!.text = propNameOf(propID);
    this.fullCostLabel!.text = `原价:${fullCostValue}`;
    this.discountLabel!.text = `${Math.ceil((10 * costValue) / (fullCostValue || costValue || 1))}折`;
    showPrice(this.priceNode, costType, costType === COST_TYPE.COIN ? MathUtil.toFixedWan(costValue) : costValue);
    showItem(this.propViewNode!, propRecord(propID, propCount));
    this.refreshItem(goods);
  }

  override refreshItem({ uniqueId = 0, awardIndex, buyMaxCount }: FullGroupBuyPropInfo): void {
    const sale = activityServerData.getFullGroupBuyOpenDataByUid(uniqueId);
    const bought = activityServerData.getFullGroupBuyDataByUid(uniqueId, awardIndex)?.buyCount ?? 0;
    this.stockLabel!.text = sale ? `余:${sale.distAwardIndexCount[awardIndex] ?? 0}` : '';
    this.buyCountLabel!.text = `抢购:${bought}/${buyMaxCount}`;
  }
}
register('FullGroupGrid', FullGroupGrid);
