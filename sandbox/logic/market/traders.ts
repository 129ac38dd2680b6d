/** Invented players at the market. They have unlimited goods and money, so that somebody who plays alone can trade. */
import { analysesCardConfig, FOREVER } from '../../../src/config/analysesCardConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import {
  feeOf,
  goodsOfCard,
  goodsOfProp,
  isSellableCard,
  isSellableProp,
  reservedFor,
} from '../../../src/config/tradeRules';
import { MathUtil } from '../../../src/core/mathUtil';
import { DAY, HOUR } from '../../../src/core/timeUtil';
import { CARD_RAND_ATTR, COST_TYPE, NullCard, PERSONAL_SHOP_TYPE } from '../../../src/define';
import type { CardData, TradeGoodsData } from '../../../src/protocols/records';
import { crowdOf } from '../../crowd';
import { kept } from '../../kept';
import type { Player } from '../../Player';
import { residentsOf } from '../../room/residents';
import { onSeed } from '../../serve';
import type { World } from '../../World';
import { addListing, bookOf, isCard, listingsOf, marketOf, writeLog } from './books';
import { closeDeal } from './deals';

const { COIN, MONEY } = COST_TYPE;

interface Rates {
  /** Coins for a card without stars. Each star multiplies that by `perStar`. */
  card: number;
  perStar: number;
  /** Coins for a prop of the lowest grade. Each higher grade doubles that. */
  prop: number;
  coinsPerIngot: number;
}
const ASKED: Rates = { card: 2000, perStar: 1.6, prop: 200, coinsPerIngot: 500 };
/** Less than it costs to buy or make the same things at half price, so that nobody gets rich by reselling. */
const PAID: Rates = { card: 800, perStar: 1.35, prop: 40, coinsPerIngot: 1000 };
/** How far an asked price may lie above the value, as a share of it. */
const MARGIN = 0.2;
/** Seconds in which only real players can buy new goods. */
const BUYS_AFTER = 30;
const RESTOCKS_AFTER = 600;
const STOCK = { cards: 2, props: 1 };
const TALENT = { randAttr1: CARD_RAND_ATTR.ATTACK_ADD, randAttr2: 2, randAttrTime: FOREVER };

/** The value of goods in the currency in which they are offered, without the fee. */
function worthOf(goods: TradeGoodsData, { card, perStar, prop, coinsPerIngot }: Rates): number {
  const grade = analysesPropConfig.getPropInfoByID(MathUtil.dec2hex(goods.goodsId))?.grade ?? 0;
  const coins = isCard(goods)
    ? 100 * Math.round((card * perStar ** goods.goodsAttr) / 100)
    : prop * 2 ** grade * goods.goodsAttr;
  return coins / (goods.priceType === COIN ? 1 : coinsPerIngot);
}

export const askedFor = (goods: TradeGoodsData, margin: number): number =>
  Math.round(worthOf(goods, ASKED) * (1 + margin)) + (feeOf(goods) ?? 0);

/** The highest price that an invented player pays for these goods. */
export const paidFor = (goods: TradeGoodsData): number => Math.floor(worthOf(goods, PAID)) + (feeOf(goods) ?? 0);

// ---------------------------------------------------------------- selling

/** Picks from a list by a running number, in an order that looks random. */
const pick = <T>(list: readonly T[], n: number): T => list[(n * 7919) % list.length]!;

const foods = (): number[] =>
  Object.values(analysesCardConfig.getCardInfos())
    .filter(({ cardId, baseCardId }) => cardId === baseCardId && isSellableCard({ ...NullCard, cardId }))
    .map(({ cardId }) => cardId);

const materials = (): number[] => Object.keys(analysesPropConfig.getPropInfos()).map(Number).filter(isSellableProp);

/** Puts goods on sale. Their running number `n` decides the currency and the margin. */
function offer(seller: Player, goods: TradeGoodsData, n: number, card?: CardData): TradeGoodsData {
  const priced = { ...goods, priceType: goods.tradeCount || n % 4 === 1 ? MONEY : COIN };
  return addListing(seller, { ...priced, priceValue: askedFor(priced, pick([0, MARGIN / 2, MARGIN], n)) }, card);
}

function offerCard(seller: Player, n: number, buyerUin = 0): TradeGoodsData {
  const star = n % 11;
  const card = { ...seller.newCard(pick(foods(), n), star), tradeCount: Number(n % 5 === 2), ...(star >= 7 && TALENT) };
  return offer(seller, reservedFor(goodsOfCard(card), buyerUin), n, card);
}

function offerProp(seller: Player, n: number, buyerUin = 0): TradeGoodsData {
  const goods = goodsOfProp(pick(materials(), Math.floor(n / 3)), pick([5, 10, 20, 30, 50], n));
  return offer(seller, reservedFor({ ...goods, uniqueId: MathUtil.generateUniqueID() }, buyerUin), n);
}

function restock(world: World, traders: Player[]): void {
  const { stocked, books } = marketOf(world);
  if (world.now() < stocked.time + RESTOCKS_AFTER) return;
  stocked.time = world.now();
  for (const [i, trader] of traders.entries()) {
    const shopType = PERSONAL_SHOP_TYPE.FLAGSHIP - (i % PERSONAL_SHOP_TYPE.FLAGSHIP);
    const sold = shopType * 3 + (i % 5);
    const past = { shopType, sellCardCount: sold, coin: sold * 14_300, money: sold * 37 };
    if (!books[trader.uin]) Object.assign(bookOf(trader), past);
    const onSale = listingsOf(trader).filter(({ goods }) => !goods.tradeUin);
    const cards = onSale.filter(({ card }) => card).length;
    for (let n = cards; n < STOCK.cards; n++) offerCard(trader, stocked.count++);
    for (let n = onSale.length - cards; n < STOCK.props; n++) offerProp(trader, stocked.count++);
  }
}

// ---------------------------------------------------------------- buying

function buyBargains(world: World, traders: Player[]): void {
  for (const listing of [...marketOf(world).listings]) {
    const { goods, listedAt } = listing;
    if (world.now() < listedAt + BUYS_AFTER) continue;
    const seller = world.accounts.findPlayer(goods.roleUin);
    if (!seller || seller.isInvented || goods.priceValue > paidFor(goods)) continue;
    const buyer = goods.tradeUin ? traders.find(({ uin }) => uin === goods.tradeUin) : pick(traders, listedAt);
    if (buyer) closeDeal(listing, seller, buyer);
  }
}

const tradersOf = (world: World): Player[] => [...residentsOf(world), ...crowdOf(world)];

/** Some time after goods were listed, an invented player may buy them. After a restart the next visit does that. */
export function expectBuyers(world: World): void {
  world.after((BUYS_AFTER + 1) * 1000, () => {
    buyBargains(world, tradersOf(world));
    world.memory?.touch();
  });
}

const visits = kept('marketVisit', () => ({ isGreeted: false }));

/** Call this before the market is shown. Invented players bring and buy goods, and one offers a newcomer a card. */
export function visitMarket(player: Player): void {
  // Without loaded tables there is nothing to sell.
  if (!foods().length || !materials().length) return;
  const { world } = player;
  const traders = tradersOf(world);
  restock(world, traders);
  buyBargains(world, traders);
  if (visits(player).isGreeted) return;
  visits(player).isGreeted = true;
  offerCard(traders[0]!, 3, player.uin);
}

// The demo role has had a shop for some time, with goods that are too expensive for invented players.
onSeed((player, kind) => {
  const [[cardId], [propsId]] = [foods(), materials()];
  if (kind !== 'demo' || !cardId || !propsId) return;
  const now = player.world.now();
  const past = { coin: 126_000, money: 88, sellCardCount: 2, buyPropCount: 1, privateTradeCount: 1 };
  Object.assign(bookOf(player), past, { shopType: PERSONAL_SHOP_TYPE.SHOP });
  writeLog(player, '你的商店升级了，货架更宽，税也更轻', now - 2 * DAY);
  writeLog(player, '【掌勺老周】买走了你的两张卡牌，夸你童叟无欺', now - 5 * HOUR);
  const card = { ...player.newCard(cardId, 9), ...TALENT };
  addListing(player, { ...goodsOfCard(card), priceType: COIN, priceValue: 880_000 }, card);
  const props = {
    ...goodsOfProp(propsId, 20),
    uniqueId: MathUtil.generateUniqueID(),
    priceType: MONEY,
    priceValue: 66,
  };
  // The next account is that of "demo2".
  addListing(player, reservedFor(props, player.uin + 1));
});
