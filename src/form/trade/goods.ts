/** The market's goods records, and how its figures are read and written. */
import type { ScrollList } from '../../components/list';
import { NO_GOODS } from '../../config/tradeRules';
import { AudioMgr } from '../../core/AudioMgr';
import { MathUtil } from '../../core/mathUtil';
import { AUDIO_FILE_PATH, COST_TYPE, DATA_TYPE, TRADE_GOODS_TYPE } from '../../define';
import type { EditBox } from '../../engine';
import type { TradeGoodsData } from '../../protocols/records';
import { ungrouped } from '../base/typed';

export type GoodsList = ScrollList<TradeGoodsData | null>;

/** Between the cells of all the market's lists. */
export const GOODS_GAPS = { itemSpaceX: 6, itemSpaceY: 6 };

/** Filled up with empty cells; a longer list stays whole. */
export const padGoods = (goods: readonly TradeGoodsData[], count: number): TradeGoodsData[] =>
  Array.from({ length: Math.max(goods.length, count) }, (_, i) => goods[i] ?? NO_GOODS);

export const isGoods = (goods: TradeGoodsData | null): goods is TradeGoodsData =>
  goods !== null && goods.goodsType !== TRADE_GOODS_TYPE.NONE;

/** Empties its cell, and leaves the list scrolled as it is. */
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

/** Only coins come in sums that want shortening. */
export const shortPrice = ({ priceType, priceValue }: TradeGoodsData): string =>
  priceType === COST_TYPE.COIN ? MathUtil.toFixedWan(priceValue) : String(priceValue);

export const signedMoney = (value: number): string => `${value < 0 ? '-' : ''}${MathUtil.formatMoney(Math.abs(value))}`;

/** By its leading digits; 0 for all that is not above 0. Longer numbers would be written back with an exponent. */
export const numberIn = (box: EditBox | null): number =>
  Math.min(Math.max(0, Number.parseInt(ungrouped(box), 10) || 0), Number.MAX_SAFE_INTEGER);

export function onEdit(box: EditBox | null, handler: (box: EditBox) => void): void {
  for (const event of ['text-changed', 'edit-return']) box!.node.on(event, () => handler(box!));
}

/** Cells, tabs and menus make no sound by themselves. */
export const clickSound = (): void => AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
