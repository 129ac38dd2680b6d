/*
 * Fills a five-column grid with the goods of the couples' shop and shows how many love coins the
 * player holds. The list that loadForm sets up is the one initForm fills, so loadForm must have
 * finished first. For each cell, the list's callback ties the buy button to the goods in it, and
 * the purchase goes to the server from there.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { ShopPropInfo } from '../../config/records/game';
import { heldCount } from '../../data/items';
import { SHOP_TYPE_INDEX } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { offerGoods } from '../base/offerGoods';
import { LOVE_COIN } from './look';
import { MarryShopListItem } from './MarryShopListItem';

/**
 * Two numbers identify the goods: the offer is made out for propID, but the purchase names
 * propIndex within the LOVE shop.
 */
const offer = ({ propID, propIndex, costCurrency }: ShopPropInfo, button: Button): void =>
  offerGoods(button, {
    propID,
    price: () => costCurrency,
    send: () => logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.LOVE, propIndex, 1),
  });

/** The shop for couples, where they pay with love coins. */
export class MarryShopForm extends BaseForm {
  static override prefabPath = FormPath.MARRY_SHOP_FORM;

  closeBtn!: Button;
  balanceLabel!: Label;
  shopListNode!: Node;
  shopList!: ScrollList<ShopPropInfo | null>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.shopList = await setUpList(this.shopListNode, MarryShopListItem, {
      colCount: 5,
      itemSpaceX: 10,
      itemSpaceY: 12,
      callBack: ({ buyBtn }, goods) => offer(goods, buyBtn),
    });
  }

  override initForm(): Promise<void> {
    // This shop type must stay the one that the purchase sends, since propIndex is looked up
    // together with it.
    this.shopList.updateListData(analysesGameConfig.getShopPropInfosByType(SHOP_TYPE_INDEX.LOVE));
    // Nothing else here sets the balance label, so without this call it would stay unfilled.
    return follow(this, this.notifyUpdatePropData);
  }

  notifyUpdatePropData(): void {
    this.balanceLabel.text = heldCount(LOVE_COIN);
  }
}
register('MarryShopForm', MarryShopForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MARRY_SHOP_FORM]: MarryShopForm;
  }
}
