/** Helpers for the market: its goods, its lists, and the numbers in its labels. */
import type { ScrollList } from '../../components/list';
import { NO_GOODS } from '../../config/tradeRules';
import { MathUtil } from '../../core/mathUtil';
import { COST_TYPE, DATA_TYPE, PERSONAL_SHOP_TYPE, TRADE_GOODS_TYPE } from '../../define';
import type { PersonalShop, TradeGoodsData } from '../../protocols/records';

export type GoodsList = ScrollList<TradeGoodsData | null>;

/** Space between the cells in all lists of the market. */
export const GOODS_GAPS = { itemSpaceX: 6, itemSpaceY: 6 };

/** Fills a list with empty places until it has at least `count`. */
export const padGoods = (goods: readonly TradeGoodsData[], count: number): TradeGoodsData[] =>
  Array.from({ length: Math.max(goods.length, count) }, (_, i) => goods[i] ?? NO_GOODS);

export const isGoods = (goods: TradeGoodsData | null): goods is TradeGoodsData =>
  goods !== null && goods.goodsType !== TRADE_GOODS_TYPE.NONE;

/** Empties the cell of these goods. The list keeps its scroll position. */
export function removeGoods(list: GoodsList, { uniqueId }: TradeGoodsData): void {
  const index = list.arrItemGridDatas.findIndex((goods) => goods?.uniqueId === uniqueId);
  if (index < 0) return;
  list.arrItemGridDatas[index] = NO_GOODS;
  list.refreshItemData();
}

export const propOf = ({ goodsId, goodsAttr }: TradeGoodsData) => ({
  dataType: DATA_TYPE.PROP,
  propsId: goodsId,
  propsCount: goodsAttr,
});

/** Only prices in coins are so high that they need to be shortened. */
export const shortPrice = ({ priceType, priceValue }: TradeGoodsData): string =>
  priceType === COST_TYPE.COIN ? MathUtil.toFixedWan(priceValue) : String(priceValue);

/** The number of the pictures of a shop. Before its owner has taken a level, it looks like one of the lowest. */
export const lookOf = ({ shopType }: PersonalShop): number => shopType || PERSONAL_SHOP_TYPE.CIVILIAN;

export const signedMoney = (value: number): string => `${value < 0 ? '-' : ''}${MathUtil.formatMoney(Math.abs(value))}`;

/** Cells, tabs and menus make no sound by themselves. */
