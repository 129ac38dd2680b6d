/** What may be sold on the market, and the fees. The client and the stand-in servers share these rules. */
import { MathUtil } from '../core/mathUtil';
import { DIST_TRADE_COST_MONEY, ITEM_BIND_STATUS, MODEL_TYPE, NullCard, TRADE_GOODS_TYPE, TRADE_TYPE } from '../define';
import { UPGRADE_LIMIT_CARD } from '../define/client';
import type { CardData, TradeGoodsData } from '../protocols/records';
import { analysesCardConfig } from './analysesCardConfig';
import { analysesPropConfig } from './analysesPropConfig';

const { NONE, CARD, PROP, CARD_PRIVATE, PROP_PRIVATE } = TRADE_GOODS_TYPE;

/** An empty record. Market lists use it for empty cells, since null would leave a hole in a scrolling list. */
export const NO_GOODS: TradeGoodsData = Object.freeze({
  roleUin: 0,
  uniqueId: '',
  goodsType: NONE,
  goodsId: 0,
  tradeCount: 0,
  goodsAttr: 0,
  randAttr1: 0,
  randAttr2: 0,
  randAttr3: 0,
  randAttr4: 0,
  randAttrTime: 0,
  priceType: 0,
  priceValue: 0,
  tradeUin: 0,
});

const PUBLIC_KINDS: Record<number, number> = { [CARD_PRIVATE]: CARD, [PROP_PRIVATE]: PROP };

/** Whether the goods are a card or a prop, no matter if they are offered to everybody or to one player. */
export const kindOf = ({ goodsType }: TradeGoodsData): TRADE_GOODS_TYPE => PUBLIC_KINDS[goodsType] ?? goodsType;

/** The goods as an offer to a single buyer. With `tradeUin` 0 they are returned unchanged, for everybody. */
export const reservedFor = (goods: TradeGoodsData, tradeUin: number): TradeGoodsData =>
  tradeUin > 0 ? { ...goods, tradeUin, goodsType: kindOf(goods) === CARD ? CARD_PRIVATE : PROP_PRIVATE } : goods;

const SHARED = ['tradeCount', 'randAttr1', 'randAttr2', 'randAttr3', 'randAttr4', 'randAttrTime'] as const;

/** The fields that have the same name in a card and in its offer on the market. */
const sharedOf = (record: CardData | TradeGoodsData) => ({
  uniqueId: record.uniqueId,
  ...Object.fromEntries(SHARED.map((field) => [field, record[field]])),
});

export const goodsOfCard = (card: CardData): TradeGoodsData => ({
  ...NO_GOODS,
  ...sharedOf(card),
  goodsType: CARD,
  goodsId: card.cardId,
  goodsAttr: card.level,
});

export const cardOfGoods = (goods: TradeGoodsData): CardData => ({
  ...NullCard,
  ...sharedOf(goods),
  cardId: goods.goodsId,
  level: goods.goodsAttr,
});

export const goodsOfProp = (goodsId: number, count: number): TradeGoodsData => ({
  ...NO_GOODS,
  goodsType: PROP,
  goodsId,
  goodsAttr: count,
});

export function isSellableCard({ cardId, bind, expiredTime }: CardData): boolean {
  const modelID = MathUtil.dec2hex(cardId);
  const isFood = analysesCardConfig.getCardInfoByID(modelID)?.modelType === MODEL_TYPE.CARD;
  return isFood && bind === ITEM_BIND_STATUS.UN_BIND && !expiredTime && !(modelID in UPGRADE_LIMIT_CARD);
}

export const isSellableProp = (propsId: number): boolean =>
  analysesPropConfig.getPropInfoByID(MathUtil.dec2hex(propsId))?.trade === TRADE_TYPE.TRADABLE;

/**
 * The seller's fee, which is also the lowest possible price. Undefined for a card that has been traded more often than
 * the table covers.
 */
export const feeOf = ({
  tradeCount,
  priceType,
}: Pick<TradeGoodsData, 'tradeCount' | 'priceType'>): number | undefined =>
  DIST_TRADE_COST_MONEY[tradeCount]?.[priceType];

/** What the seller gets: the price minus the fee, and then minus the stall's tax on the rest. */
export function proceedsOf(goods: TradeGoodsData, taxPercent: number): number {
  const rest = goods.priceValue - (feeOf(goods) ?? 0);
  return rest - Math.floor((rest * taxPercent) / 100);
}
