/*
 * Supplies what GoodsShop needs to sell for honour: the shop type, the menu, the balance and the
 * rules for sorting goods into the menu's entries. Both the sorting and the terms shown read the
 * arena level through levelFor, so they agree.
 */
import type { ShopPropInfo } from '../../config/records/game';
import type { SubMenuLabelInfo } from '../../config/records/scene';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID, SHOP_TYPE_INDEX, SHOP_VERIFY_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { GoodsShop } from '../base/screens/GoodsShop';

/**
 * Goods without an arena condition count as level 0.
 */
const levelFor = ({ distVerifyType }: ShopPropInfo) => distVerifyType[SHOP_VERIFY_TYPE.PVP] ?? 0;

/** Sells goods for honour, grouped by the arena level that they need. Only the server checks the player's level. */
export class MatchShopForm extends GoodsShop {
  static override prefabPath = FormPath.MATCH_SHOP_FORM;
  protected shopType = SHOP_TYPE_INDEX.HONOR;
  protected menuKey = 'match_shop';

  protected balance(): number {
    return roleServerData.getRoleBaseValueById(ROLE_BASE_ID.HONOR);
  }

  /**
   * Both ends of the range count: an entry with [3, 5] lists goods for levels 3, 4 and 5. An entry
   * without a range lists nothing.
   */
  protected isListed(goods: ShopPropInfo, { distMenuVerifyType }: SubMenuLabelInfo): boolean {
    const levels = distMenuVerifyType?.[SHOP_VERIFY_TYPE.PVP];
    return Array.isArray(levels) && levels[0] <= levelFor(goods) && levelFor(goods) <= levels[1];
  }

  protected termsOf(goods: ShopPropInfo): string {
    return `,pvp等级达到[${levelFor(goods)}]级`;
  }
}
register('MatchShopForm', MatchShopForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MATCH_SHOP_FORM]: MatchShopForm;
  }
}
