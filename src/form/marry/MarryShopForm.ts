import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { ShopPropInfo } from '../../config/records/game';
import { heldCount, propNameOf } from '../../data/items';
import { SHOP_TYPE_INDEX } from '../../define';
import { FormPath } from '../../define/client';
import { askToPay } from '../../dialog/ask';
import { claiming } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { priceInWords } from '../base/price';
import { offerOnTerms } from '../base/shopTerms';
import { LOVE_COIN } from './look';
import { MarryShopListItem } from './MarryShopListItem';

const question = ({ propID, costCurrency }: ShopPropInfo): string =>
  `购买${propNameOf(propID)}花费${priceInWords(costCurrency)}`;

const offer = (goods: ShopPropInfo, button: Button): unknown =>
  offerOnTerms(goods, () => askToPay(question(goods), goods.costCurrency, () => onClickSureBuy(goods, button)));

function onClickSureBuy({ propIndex }: ShopPropInfo, button: Button): Promise<unknown> {
  const buy = () => logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.LOVE, propIndex, 1);
  return request(button, buy, claiming({ title: '购买成功', as: 'toast' }));
}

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
    this.shopList.updateListData(analysesGameConfig.getShopPropInfosByType(SHOP_TYPE_INDEX.LOVE));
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
