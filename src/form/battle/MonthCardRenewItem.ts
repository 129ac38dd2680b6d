import { onTap, setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import type { DIST_MONTH_CARD_LEVEL } from '../../define';
import { FormPath, MONTH_CARD_TAB } from '../../define/client';
import { type Label, type Node, register, Sprite } from '../../engine';

type MonthCard = (typeof DIST_MONTH_CARD_LEVEL)[number];

/** Says how much vitality a month card lets the player spend each day on awards without a battle. Leads to the shop. */
export class MonthCardRenewItem extends ScrollListItem<MonthCard> {
  monthCardNode!: Node;
  monthCardDescLabel!: Label;
  monthRenewLabel!: Label;

  override onLoad(): void {
    onTap(this.node, () => formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  }

  override updateItem(card: MonthCard, index: number): void {
    super.updateItem(card, index);
    this.monthCardDescLabel.text = `${card.monthLevelName}自动战斗体力:${card.dailyAutoVitality}`;
    void setPicture(this.monthCardNode.getComponent(Sprite), `image/form/shop/month_card_${card.monthLevel}`);
  }
}
register('MonthCardRenewItem', MonthCardRenewItem);
