/*
 * Shows a shop record and the goods that belong to it. `loadForm` connects the buttons and builds
 * the list, and `initForm` then stores the record, fills the labels from it and fetches the goods.
 * A tap on goods opens the buying form, which receives `fetchGoods` as a callback. A purchase
 * event takes the goods out of the list without another fetch.
 */
import { BaseForm, listen, onTap, playTap, setPicture, setShown } from '../../components/base';
import { setUpList } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import { accountServerData } from '../../data/accountServerData';
import { roleServerData } from '../../data/roleServerData';
import { FRIEND_TYPE } from '../../define';
import { FORM_EVENT, FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { PersonalShop, TradeGoodsData } from '../../protocols/records';
import { GOODS_GAPS, type GoodsList, isGoods, lookOf, removeGoods } from './goods';
import { TradeGoodsGrid } from './TradeGoodsGrid';

/** One player's shop with all that he has on sale. */
export class RoleGoodsListForm extends BaseForm {
  static override prefabPath = FormPath.ROLE_GOODS_LIST_FORM;
  override isAboutOne = true;

  closeBtn!: Button;
  titleLabel!: Label;
  levelSprite!: Sprite;
  moneyLabel!: Label;
  coinLabel!: Label;
  countLabel!: Label;
  goodsListNode!: Node;
  addFriendBtn!: Button;

  /**
   * Null until `initForm` has run. `fetchGoods` relies on it being set, while `onClickAddFriend`
   * checks it.
   */
  shop: PersonalShop | null = null;
  private goodsList!: GoodsList;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.addFriendBtn, () => this.onClickAddFriend());
    this.goodsList = await setUpList(this.goodsListNode, TradeGoodsGrid, {
      ...GOODS_GAPS,
      colCount: 4,
      // The tap sound plays for every cell, but the buying form opens only if the cell holds
      // goods.
      callBack: (_cell, goods) => {
        playTap();
        if (isGoods(goods)) void formMgr.openFormPath(FormPath.BUY_TRADE_GOODS_FORM, goods, () => this.fetchGoods());
      },
    });
  }

  /**
   * The labels are filled from the record at once, and the returned promise covers only the fetch
   * of the goods.
   */
  override initForm(shop: PersonalShop): Promise<void> {
    this.shop = shop;
    this.titleLabel.text = `${plainName(shop.roleName)} 商店`;
    this.moneyLabel.text = shop.money;
    this.coinLabel.text = shop.coin;
    // The record counts cards and props separately: 3 cards and 5 props show as 8.
    this.countLabel.text = shop.sellCardCount + shop.sellPropCount;
    void setPicture(this.levelSprite, `image/form/icon/shop${lookOf(shop)}`);
    // The friend button is hidden when the shop belongs to the current player, who can't befriend
    // himself.
    setShown(shop.roleUin !== roleServerData.getCurrentUin(), this.addFriendBtn);
    return this.fetchGoods();
  }

  /**
   * Needs the player's uin and his server, both taken from the stored record. If the fetch gives
   * no result, the list keeps what it showed before.
   */
  private async fetchGoods(): Promise<void> {
    const { roleUin, serverId } = this.shop!;
    const goods = await fetchFor(this, () => logicClient.ApiGetTradeGoodsDataListByUin(roleUin, serverId));
    if (goods) this.goodsList.updateListData(goods);
  }

  override onEnable(): void {
    listen(this, { [FORM_EVENT.TRADE_BUY_GOODS_SUCCESS]: this.tradeBuyGoodsSucc });
  }

  tradeBuyGoodsSucc(goods: TradeGoodsData): void {
    removeGoods(this.goodsList, goods);
  }

  /**
   * Does nothing without a shop or a current group, because the request needs the uin of the one
   * and the id of the other.
   */
  onClickAddFriend(): unknown {
    const [shop, group] = [this.shop, accountServerData.getCurrentGroup()];
    if (!shop || !group) return;
    const add = () => logicClient.ApiAddFriendData(shop.roleUin, FRIEND_TYPE.WHITE, group.logicGroupId);
    return request(this.addFriendBtn, add, { as: 'toast', granted: () => baseTips.openView('添加好友成功') });
  }
}
register('RoleGoodsListForm', RoleGoodsListForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ROLE_GOODS_LIST_FORM]: RoleGoodsListForm;
  }
}
