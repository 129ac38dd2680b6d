/*
 * Sells the goods of the shops. A purchase first finds the goods in the configuration and checks
 * guild, count and conditions, and only then takes the payment, as a prop or as one of the role's
 * currencies. The price comes from `priceOf`, which applies the discounts kept in `privilege.ts`.
 * The purchase is counted for tasks and the goods are handed over once the payment has succeeded,
 * so a refused purchase changes nothing here.
 */
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { analysesMatchConfig } from '../../src/config/analysesMatchConfig';
import { MathUtil } from '../../src/core/mathUtil';
import {
  COST_TYPE,
  GAME_CODE,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
  SHOP_TYPE_INDEX,
  SHOP_VERIFY_TYPE,
} from '../../src/define';
import type { Player } from '../Player';
import { serve } from '../serve';
import { guildLevelOf, guildOf } from './guild/state';
import { isCount } from './item';
import { runningMonthCards } from './monthCard';
import { priceFactor } from './privilege';
import { countTasks } from './task';

const { SUCCESS, INVALID_PARAM, CONFIG_NOT_EXIST, PROP_NOT_ENOUGH, NEED_MORE_CONDITION } = GAME_CODE;
const { PRESTIGE, PROP, CARD, EQUIP, MOUTH_CARD } = SHOP_TYPE_INDEX;
const MAX_BUY_COUNT = 999;

/** What a role has reached, by the condition of a purchase. Conditions that are not listed here are always met. */
const CONDITIONS: Partial<Record<number, (player: Player, goal: number) => number>> = {
  [SHOP_VERIFY_TYPE.MOUTH_CARD]: (player) => runningMonthCards(player).at(-1)?.monthLevel ?? 0,
  [SHOP_VERIFY_TYPE.GUILD]: guildLevelOf,
  [SHOP_VERIFY_TYPE.VIP]: (player) => player.vip,
  [SHOP_VERIFY_TYPE.PVP]: (player) => analysesMatchConfig.getRolePvpLevelByPoint(player.value(ROLE_BASE_ID.PVP_POINT)),
  [SHOP_VERIFY_TYPE.UNLIMIT_COPY]: (player) => player.value(ROLE_BASE_ID.CHALLENGE_MAX_INDEX),
  [SHOP_VERIFY_TYPE.MAGIC_TOWER]: (player) => player.value(ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX),
};

/** The price with its discount, rounded as the shop's screen does. */
function priceOf(player: Player, shopType: number, price: number): number {
  // Prestige prices are rounded down and the discounted shops below round up. At a factor of 0.9,
  // a price of 95 gives 85.5, which becomes 85 here and 86 there.
  if (shopType === PRESTIGE) return Math.floor(price * priceFactor(player, ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT));
  const isDiscounted = [PROP, CARD, EQUIP, MOUTH_CARD].includes(shopType);
  return isDiscounted ? Math.ceil(price * priceFactor(player, ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT)) : price;
}

serve('logic/shop/BuyShopProp', ({ shopTypeIndex, propIndex, buyCount }, player) => {
  const goods = analysesGameConfig.getShopPropInfosByType(shopTypeIndex)?.find((info) => info.propIndex === propIndex);
  if (!goods) return CONFIG_NOT_EXIST;
  if (shopTypeIndex === SHOP_TYPE_INDEX.GUILD && !guildOf(player)) return GAME_CODE.GUILD_NOT_MEMBER;
  // Goods whose limit is 0 or not set may be bought up to 999 at a time.
  if (!isCount(buyCount, goods.maxBuyCount || MAX_BUY_COUNT)) return INVALID_PARAM;
  // For a type without an entry in `CONDITIONS`, the goal is compared with itself, so the
  // condition is met.
  const isAllowed = ([type, value]: [string, number]) => (CONDITIONS[Number(type)]?.(player, value) ?? value) >= value;
  if (!Object.entries(goods.distVerifyType).every(isAllowed)) return NEED_MORE_CONDITION;

  const { costType, costValue, costPropID } = goods.costCurrency;
  // The price is rounded for a single piece and then multiplied. Three pieces at 95 with a factor
  // of 0.9 cost 3 * 86 = 258, while rounding the total would give 257.
  const cost = priceOf(player, shopTypeIndex, costValue) * buyCount;
  if (costType === COST_TYPE.PROP) {
    if (!costPropID || !player.takeProp(MathUtil.hex2int(costPropID), cost)) return PROP_NOT_ENOUGH;
  } else {
    // The type of the cost serves as the key of the value to be reduced. Any answer but success
    // goes back to the client unchanged, before anything is counted or awarded.
    const paid = player.pay({ [costType]: cost });
    if (paid !== SUCCESS) return paid;
  }
  // Tasks count the number bought, not the number of calls, and only what has been paid for.
  countTasks(player, 'IsShopCount', { shopType: shopTypeIndex }, buyCount);
  return {
    code: SUCCESS,
    arrBasePropList: player.award([{ propID: goods.propID, propCount: goods.propCount ?? 1 }], buyCount),
  };
});
