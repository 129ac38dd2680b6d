/** What the market remembers. Goods on sale are kept only here, and in no bag, until they are sold or withdrawn. */
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import type { PersonalShopInfo } from '../../../src/config/records/game';
import { kindOf } from '../../../src/config/tradeRules';
import { DAY, dateText, TimeUtil } from '../../../src/core/timeUtil';
import { PERSONAL_SHOP_TYPE, TRADE_GOODS_TYPE } from '../../../src/define';
import type { CardData, PersonalShop, TradeGoodsData, TradeLogData } from '../../../src/protocols/records';
import { keptByWorld } from '../../kept';
import type { Player } from '../../Player';

const { CARD, PROP } = TRADE_GOODS_TYPE;
const FIRST_DAYS = 30;
const LOG_LENGTH = 50;

export interface Listing {
  goods: TradeGoodsData;
  listedAt: number;
  /** The whole card, since the goods' record lacks some of its fields. */
  card?: CardData;
}

const NEW_MONTH = {
  coin: 0,
  money: 0,
  sellCardCount: 0,
  sellPropCount: 0,
  buyCardCount: 0,
  buyPropCount: 0,
  privateTradeCount: 0,
};

type Book = typeof NEW_MONTH & {
  shopType: number;
  expireTime: number;
  buyPrivateCount: number;
  /** When the month began in which the counters of `NEW_MONTH` were counted. */
  month: number;
  log: TradeLogData[];
};

export const marketOf = keptByWorld('market', () => ({
  /** All goods on sale, oldest first. */
  listings: [] as Listing[],
  books: {} as Record<number, Book>,
  /** How much the invented players have brought to market, and when they last did. */
  stocked: { count: 0, time: 0 },
}));

/** The fields in which shops and shop levels count cards and props. */
const COUNTERS = {
  card: { slots: 'cardSellCount', sold: 'sellCardCount', bought: 'buyCardCount' },
  prop: { slots: 'propSellCount', sold: 'sellPropCount', bought: 'buyPropCount' },
} as const;

export const isCard = (goods: TradeGoodsData): boolean => kindOf(goods) === CARD;
export const countersOf = (goods: TradeGoodsData) => COUNTERS[isCard(goods) ? 'card' : 'prop'];

export const levelOf = ({ shopType }: { shopType: number }): PersonalShopInfo =>
  analysesGameConfig.getPersonalShopInfoByType(shopType)!;

/** Everybody gets the smallest shop when he first needs one. */
export function bookOf({ world, uin }: Player): Book {
  const { books } = marketOf(world);
  const month = TimeUtil.getMonthFirstTime(world.now());
  books[uin] ??= {
    ...NEW_MONTH,
    shopType: PERSONAL_SHOP_TYPE.CIVILIAN,
    expireTime: world.now() + FIRST_DAYS * DAY,
    buyPrivateCount: 0,
    month,
    log: [],
  };
  const book = books[uin];
  if (book.month < month) {
    // Bought private trades that were not used stay for the next month.
    const used = Math.max(0, book.privateTradeCount - levelOf(book).privateTradeCount);
    Object.assign(book, NEW_MONTH, { month, buyPrivateCount: Math.max(0, book.buyPrivateCount - used) });
  }
  return book;
}

export const listingsOf = ({ world, uin }: Player): Listing[] =>
  marketOf(world).listings.filter(({ goods }) => goods.roleUin === uin);

export function shopOf(player: Player): PersonalShop {
  const { month: _month, log: _log, ...figures } = bookOf(player);
  const onSale = (kind: number) => listingsOf(player).filter(({ goods }) => kindOf(goods) === kind).length;
  return {
    ...figures,
    roleUin: player.uin,
    roleName: player.role.roleName,
    serverId: player.role.groupId,
    cardSellCount: onSale(CARD),
    propSellCount: onSale(PROP),
  };
}

export const pushShop = (player: Player): void =>
  player.push('logic/notify/NotifyUpdatePersonalShop', { personalShop: shopOf(player) });

export function addListing({ world, uin }: Player, goods: TradeGoodsData, card?: CardData): TradeGoodsData {
  const listed = { ...goods, roleUin: uin };
  marketOf(world).listings.push({ goods: listed, listedAt: world.now(), ...(card && { card }) });
  return listed;
}

export function writeLog(player: Player, text: string, updateTime = player.world.now()): void {
  const { log } = bookOf(player);
  log.unshift({ tradeLog: `${dateText(updateTime)}\n${text}`, updateTime });
  log.splice(LOG_LENGTH);
}
