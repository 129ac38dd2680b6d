/** The stars of cards: what they cost, and how a player who has no other cards to feed them gets there. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import type { ShopPropInfo } from '../../src/config/records/game';
import { MathUtil } from '../../src/core/mathUtil';
import { cardServerData } from '../../src/data/cardServerData';
import { heldCount } from '../../src/data/items';
import { sum } from '../../src/data/lists';
import { roleValue } from '../../src/data/roleServerData';
import { CARD_MAX_LEVEL, COST_TYPE, MODEL_TYPE, RAND_ATTR_TYPE, ROLE_BASE_ID, SHOP_TYPE_INDEX } from '../../src/define';
import { getBattleCardList } from '../../src/form/battle/hud/deckRules';
import { costIn, upgradeRate } from '../../src/form/compose/chances';
import { upgradeEntries } from '../../src/form/compose/lists';
import { automaticClover } from '../../src/form/compose/upgradeRules';
import { logicClient } from '../../src/net/LogicClient';
import type { CardData } from '../../src/protocols/records';
import type { Session } from '../play/Session';
import { act } from './act';

/** How many cards can be fed at once. */
const PORTIONS = [1, 2, 3];
/** Chances are hundredths of a percent. */
const CERTAIN = 10_000;

/** A food that the shop sells for coins, bought to be fed to other cards. */
interface Fodder {
  goods: ShopPropInfo;
  card: CardData;
}

/** The cheapest way from one star to the next. */
interface Way {
  /** What each try takes: so many cards with this star. */
  materials: { star: number; count: number };
  /** What the star costs on average, in coins: with the materials, and with the tries that fail. */
  price: number;
}

interface PriceList {
  fodder: Fodder;
  /** The way to the next star, by the star that the card has. */
  ways: Way[];
}

export const coins = () => roleValue(ROLE_BASE_ID.COIN);
const isNoKeepsake = ({ uniqueId }: CardData) => !getBattleCardList().some((best) => best.uniqueId === uniqueId);

function soldFoods(): Fodder[] {
  const all = analysesGameConfig.getShopPropInfosByType(SHOP_TYPE_INDEX.CARD) ?? [];
  return all.flatMap((goods) => {
    const card = analysesPropConfig.getGiftCardInfo(goods.propID);
    const type = card && analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(card.cardId))?.modelType;
    const isForCoins = goods.costCurrency.costType === COST_TYPE.COIN;
    return card && type === MODEL_TYPE.CARD && isForCoins ? [{ goods, card }] : [];
  });
}

/** The cheapest way to each star, if only this food is fed to the cards. */
function waysWith({ goods, card }: Fodder): Way[] {
  const ways: Way[] = [];
  /** What a card costs, by its star. */
  const worth = [goods.costCurrency.costValue];
  const tryWith = (level: number, star: number, count: number): Way[] => {
    const cards = Array.from({ length: count }, () => ({ ...card, level: star }));
    const rate = upgradeRate({ ...card, level }, cards, 0, 0);
    const chance = Math.min(1, rate.baseProbability / CERTAIN);
    const price = (costIn(rate, COST_TYPE.COIN) + count * worth[star]!) / chance;
    return chance > 0 ? [{ materials: { star, count }, price }] : [];
  };
  for (let level = 0; level < CARD_MAX_LEVEL; level++) {
    const choices = materialStars(level)
      .filter((star) => star in worth)
      .flatMap((star) => PORTIONS.flatMap((count) => tryWith(level, star, count)));
    const [best] = choices.sort((a, b) => a.price - b.price);
    if (!best) break;
    ways.push(best);
    worth.push(worth[level]! + best.price);
  }
  return ways;
}

const materialStars = (level: number) => [
  ...new Set(analysesCardConfig.getCardUpgradeRuleByLevel(level)?.arrWeightLevel.map((row) => row.level)),
];

/** The prices of each session: the player looks at the shop once an evening, when he loads the page. */
const found = new WeakMap<Session, PriceList>();

/** The prices with the food that makes the last star cheapest. */
function priceList(me: Session): PriceList {
  const known = found.get(me);
  if (known) return known;
  const lists = soldFoods().map((fodder) => ({ fodder, ways: waysWith(fodder) }));
  const lastPrice = ({ ways }: PriceList) => ways.at(-1)?.price ?? Number.POSITIVE_INFINITY;
  const [best] = lists.sort((a, b) => lastPrice(a) - lastPrice(b));
  found.set(me, best!);
  return best!;
}

/** The price of one more star, on average over these cards. */
export function nextStarPrice(me: Session, hand: readonly CardData[]): number {
  const { ways } = priceList(me);
  return sum(hand.map(({ level }) => ways[level]?.price ?? 0)) / hand.length;
}

const isShooter = ({ cardId }: CardData) =>
  analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId))?.randAttrType === RAND_ATTR_TYPE.ATTACK_CARD;

/**
 * Raises a star again and again, always the cheapest that the coins are likely to pay. For a card that shoots, the
 * player accepts twice the price.
 */
export async function raiseStars(me: Session, hand: () => CardData[]): Promise<void> {
  const prices = priceList(me);
  const upgrade = new StarUpgrade(me, prices);
  const priceOf = ({ level }: CardData) => prices.ways[level]?.price ?? Number.POSITIVE_INFINITY;
  const cost = (card: CardData) => priceOf(card) * (isShooter(card) ? 1 : 2);
  const choose = () =>
    hand()
      .filter((card) => priceOf(card) <= coins())
      .sort((a, b) => cost(a) - cost(b))[0];
  let card: CardData | undefined;
  do card = choose();
  while (card && (await upgrade.feed(card)));
}

/** A visit to the compose house. Its steps return null as soon as the coins don't suffice. */
class StarUpgrade {
  /** Cards that are being raised or are about to be fed: they can't be fed to another one. */
  private readonly waiting = new Set<string>();

  constructor(
    private readonly me: Session,
    private readonly prices: PriceList,
  ) {}

  /** Tries once to raise the card by a star. */
  async feed(card: CardData): Promise<CardData | null> {
    const { star, count } = this.prices.ways[card.level]!.materials;
    this.waiting.add(card.uniqueId);
    const materials: CardData[] = [];
    while (materials.length < count) {
      const next = await this.provide(star);
      if (!next) return null;
      materials.push(next);
      this.waiting.add(next.uniqueId);
    }
    const clover = MathUtil.hex2int(automaticClover(card, CARD_MAX_LEVEL, heldCount) ?? '0x0');
    if (costIn(upgradeRate(card, materials, 0, clover), COST_TYPE.COIN) > coins()) return null;
    const materialIds = materials.map(({ uniqueId }) => uniqueId);
    await act(this.me, 'a star', logicClient.ApiCardUpgrade(card.uniqueId, materialIds, clover, 0, 0));
    return cardServerData.getCardDataByUID(card.uniqueId) ?? null;
  }

  /** Gives a card with this star that the player can spare: a second one of its kind, or a new one raised so far. */
  private async provide(star: number): Promise<CardData | null> {
    let card = this.spares().find(({ level }) => level === star) ?? (await this.buy());
    while (card && card.level < star) card = await this.feed(card);
    return card;
  }

  private spares = () => upgradeEntries().filter((card) => isNoKeepsake(card) && !this.waiting.has(card.uniqueId));

  private async buy(): Promise<CardData | null> {
    const { goods } = this.prices.fodder;
    if (goods.costCurrency.costValue > coins()) return null;
    const known = new Set(cardServerData.getCardDataList().keys());
    await act(this.me, 'a card', logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.CARD, goods.propIndex, 1));
    return [...cardServerData.getCardDataList().values()].find(({ uniqueId }) => !known.has(uniqueId)) ?? null;
  }
}
