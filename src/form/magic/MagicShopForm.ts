/*
 * Adapts the shared goods shop to prestige: which goods belong under a sub tab, what they cost and
 * how their condition is worded. The listing and the wording take the needed floor from the same
 * helper, so they agree.
 */
import type { ShopPropInfo } from '../../config/records/game';
import type { SubMenuLabelInfo } from '../../config/records/scene';
import { isOnShelf } from '../../config/shopShelves';
import { ROLE_PRIVILEGE_TYPE, SHOP_TYPE_INDEX, SHOP_VERIFY_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Label, register } from '../../engine';
import { discounted, discountText, privilege } from '../base/privilege';
import { showPrivilege } from '../base/privilegeLine';
import { GoodsShop } from '../base/screens/GoodsShop';
import { prestige } from './tower';

const FLOOR = SHOP_VERIFY_TYPE.MAGIC_TOWER;
/**
 * Goods without an entry for the tower count as floor 0.
 */
const floorFor = ({ distVerifyType }: ShopPropInfo) => distVerifyType[FLOOR] ?? 0;

const discount = () => privilege(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT);

/** Sells goods for prestige, grouped by the floor of the tower that they need. */
export class MagicShopForm extends GoodsShop {
  privilegeLabel!: Label;

  protected shopType = SHOP_TYPE_INDEX.PRESTIGE;
  protected menuKey = 'magic_shop';
  protected balance = prestige;

  override loadForm(): Promise<void> {
    showPrivilege(this.privilegeLabel, {
      current: discount,
      words: (held) => `威望${discountText(held)}`,
      idle: '使用威望\n特权道具,可获得\n折扣优惠',
    });
    return super.loadForm();
  }

  /**
   * Compares the floor that the goods need with the one the sub tab names under the same key. A
   * sub tab without such a record passes undefined.
   */
  protected isListed(goods: ShopPropInfo, subTab: SubMenuLabelInfo): boolean {
    return isOnShelf(floorFor(goods), subTab.distMenuVerifyType?.[FLOOR], this.menuKey, FLOOR);
  }

  /**
   * Returns a copy, because writing the lower price into the shared config record would discount
   * it again at each call.
   */
  protected override priceOf({ costCurrency }: ShopPropInfo) {
    return { ...costCurrency, costValue: discounted(costCurrency.costValue, discount()) };
  }

  /**
   * For floor 20 this gives `,魔塔层数达到[20]层`. The leading comma lets it follow other words.
   */
  protected termsOf(goods: ShopPropInfo): string {
    return `,魔塔层数达到[${floorFor(goods)}]层`;
  }
}
register('MagicShopForm', MagicShopForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MAGIC_SHOP_FORM]: MagicShopForm;
  }
}
