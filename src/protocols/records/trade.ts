import { f, list, num, record, text, type ValueOf } from '../schema';

/**
 * A player's market stall. `cardSellCount` and `propSellCount` are on offer now, `sellCardCount` and `sellPropCount` are
 * sold.
 */
export const PersonalShop = record(
  f('roleUin', num),
  f('roleName', text),
  f('serverId', num),
  f('shopType', num),
  f('expireTime', num),
  f('coin', num),
  f('money', num),
  f('cardSellCount', num),
  f('propSellCount', num),
  f('sellCardCount', num),
  f('sellPropCount', num),
  f('buyCardCount', num),
  f('buyPropCount', num),
  f('privateTradeCount', num),
  f('buyPrivateCount', num),
);
export type PersonalShop = ValueOf<typeof PersonalShop>;

/** A card or props on the market. */
export const TradeGoodsData = record(
  f('roleUin', num),
  f('uniqueId', text),
  f('goodsType', num),
  f('goodsId', num),
  f('tradeCount', num),
  /** How many props are sold, or the stars of a card. */
  f('goodsAttr', num),
  f('randAttr1', num),
  f('randAttr2', num),
  f('randAttr3', num),
  f('randAttr4', num),
  f('randAttrTime', num),
  f('priceType', num),
  f('priceValue', num),
  /** The only player who may buy the goods; 0 for everybody. */
  f('tradeUin', num),
);
export type TradeGoodsData = ValueOf<typeof TradeGoodsData>;

export const SearchTradeGoods = record(
  f('goodsType', num),
  f('searchNum', num),
  f('currencyType', num),
  f('arrGoodsIds', list(num)),
  f('minCurrencyValue', num),
  f('maxCurrencyValue', num),
  f('minCardLevel', num),
  f('searchGoodsName', text),
);
export type SearchTradeGoods = ValueOf<typeof SearchTradeGoods>;

export const TradeLogData = record(f('tradeLog', text), f('updateTime', num));
export type TradeLogData = ValueOf<typeof TradeLogData>;
