/*
 * Lists the goods of the guild's shop and opens the purchase form for the one that is tapped.
 * bindComponent makes the list, so it has to finish before updateGuildShopData fills it. The
 * balance is shown apart from the goods, by a method that is handed to `follow`.
 */
import { BinderForm, binder, follow } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { analysesGameConfig } from '../../../config/analysesGameConfig';
import type { ShopPropInfo } from '../../../config/records/game';
import { formMgr } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import type { ItemRecord } from '../../../data/items';
import { roleValue } from '../../../data/roleServerData';
import { COST_TYPE, ROLE_BASE_ID, SHOP_TYPE_INDEX } from '../../../define';
import { BUY_TYPE, FormPath } from '../../../define/client';
import { type Label, type Node, register } from '../../../engine';
import { ShopGrid } from '../../base/ShopGrid';

/** The guild's shop, where members pay with guild coins. */
export class GuildShopItem extends BinderForm {
  balanceLabel!: Label;
  goodsListNode!: Node;
  goodsList!: ScrollList<ShopPropInfo | null>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.goodsList = await setUpList(this.goodsListNode, ShopGrid, {
      colCount: 3,
      itemSpaceX: 4,
      itemSpaceY: 4,
      callBack: (_cell, goods) => offer(goods),
    });
  }

  updateGuildShopData(): Promise<void> {
    // The goods come from the game's config, not from a server call, so the list is filled at
    // once.
    this.goodsList.updateListData(analysesGameConfig.getShopPropInfosByType(SHOP_TYPE_INDEX.GUILD));
    return follow(this, this.showBalance);
  }

  private showBalance(): void {
    this.balanceLabel.text = roleValue(ROLE_BASE_ID.GUILD_COIN);
  }
}
register('GuildShopItem', GuildShopItem);

/**
 * Opens the purchase form with guild coins as the currency. The form also gets `bought`, which
 * takes the items received and shows them in the award form.
 */
function offer({ propID, maxBuyCount }: ShopPropInfo): unknown {
  const bought = (items: readonly ItemRecord[]) => formMgr.openFormPath(FormPath.AWARD_TIP_FORM, items, '购买成功');
  // The config's propID is converted with hex2int, since the purchase form is given a number.
  const propsId = MathUtil.hex2int(propID);
  return formMgr.openFormPath(
    FormPath.BUY_TIP_FORM,
    BUY_TYPE.GUILD,
    COST_TYPE.GUILD_COIN,
    propsId,
    maxBuyCount,
    bought,
  );
}
