/**
 * Nobody gets coins out of nothing: whatever can be bought, exchanged, made or raised costs more than the market's
 * traders or the shop give for it, also for a player with every discount and every help that there is.
 */
import { expect, test } from 'vitest';
import '../../sandbox/areas';
import { askedFor, paidFor } from '../../sandbox/logic/market/traders';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import type { PropInfo } from '../../src/config/records/prop';
import { goodsOfCard, goodsOfProp, isSellableProp, proceedsOf } from '../../src/config/tradeRules';
import { skillBonus } from '../../src/config/upgradeBonus';
import {
  CARD_MAX_LEVEL,
  COST_TYPE,
  DIST_PRIVILEGE_PROP,
  GAME_PROP_ID,
  NullCard,
  PERSONAL_SHOP_TYPE,
  ROLE_PRIVILEGE_TYPE,
  ROLE_SKILL_TYPE,
  SHOP_TYPE_INDEX,
} from '../../src/define';
import { SingleCardID } from '../../src/define/client';
import type { CardData, TradeGoodsData } from '../../src/protocols/records';
import { openLoggedOut } from '../play/openAs';

const { COIN, MONEY } = COST_TYPE;
const { SHOP_MONEY_DISCOUNT, COMPOSE_COIN_DISCOUNT, UPGRADE_RATIO } = ROLE_PRIVILEGE_TYPE;
const NO_WAY = Number.POSITIVE_INFINITY;
/** How many cards can be fed to another one at once. */
const MATERIAL_SLOTS = 3;
/** Up to this star, a failed try takes no star from the card. */
const SAFE_STARS = 5;

const valuesOf = (kind: number) =>
  Object.values(DIST_PRIVILEGE_PROP).flatMap(({ privilegeType, value }) => (privilegeType === kind ? value : []));
const discount = (kind: number) => Math.min(...valuesOf(kind));

const shopRows = () =>
  Object.values(SHOP_TYPE_INDEX).flatMap((type) => analysesGameConfig.getShopPropInfosByType(Number(type)) ?? []);

/** How many coins the shop gives for an ingot. */
function coinsPerIngot(): number {
  const { costCurrency } = shopRows().find(({ propID }) => propID === GAME_PROP_ID.BUY_COIN)!;
  return analysesPropConfig.getGiftCurrencyInfo(GAME_PROP_ID.BUY_COIN)!.value / costCurrency.costValue;
}

/** The most coins that the market's traders bring for these goods, in either currency and at the lowest tax. */
function proceedsFrom(goods: TradeGoodsData): number {
  const { tax } = analysesGameConfig.getPersonalShopInfoByType(PERSONAL_SHOP_TYPE.FLAGSHIP)!;
  const earned = (priceType: number) => {
    const priced = { ...goods, priceType };
    return proceedsOf({ ...priced, priceValue: paidFor(priced) }, tax);
  };
  return Math.max(earned(COIN), earned(MONEY) * coinsPerIngot());
}

/** The least that each prop costs in coins, by its id. Props that can only be won are missing. */
function leastCosts(): Map<string, number> {
  const costs = new Map<string, number>();
  const offer = (propID: string, cost: number) => {
    const isBetter = cost < (costs.get(propID) ?? NO_WAY);
    if (isBetter) costs.set(propID, cost);
    return isBetter;
  };
  const rates: Partial<Record<number, number>> = { [COIN]: 1, [MONEY]: coinsPerIngot() };
  for (const { propID, propCount = 1, costCurrency } of shopRows())
    offer(
      propID,
      (costCurrency.costValue * (rates[costCurrency.costType] ?? NO_WAY) * discount(SHOP_MONEY_DISCOUNT)) / propCount,
    );
  const props = Object.keys(analysesPropConfig.getPropInfos());
  for (const propID of props.filter((id) => isSellableProp(Number(id))))
    offer(propID, askedFor({ ...goodsOfProp(Number(propID), 1), priceType: COIN }, 0));

  const gems = Object.entries(analysesEquipConfig.getGemLevels());
  const steps = [
    ...props.flatMap((propID) => analysesPropConfig.getMaterialExchangeByID(propID) ?? []),
    // Whatever else it takes to raise a gem counts as free.
    ...gems.flatMap(([costPropID, gem]) =>
      gems
        .filter(([, next]) => next === analysesEquipConfig.getNextGemLevelByID(gem))
        .map(([propID]) => ({ propID, costPropID, costCount: 1 })),
    ),
  ];
  const isCheaper = ({ propID, costPropID, costCount }: (typeof steps)[number]) =>
    offer(propID, costCount * (costs.get(costPropID) ?? NO_WAY));
  while (steps.filter(isCheaper).length);
  return costs;
}

test('no prop brings more coins than it costs', async () => {
  await openLoggedOut();
  const costs = leastCosts();
  /** Sells a thousand at once, so that ingots are not rounded away. */
  const onMarket = (propID: string) =>
    isSellableProp(Number(propID)) ? proceedsFrom(goodsOfProp(Number(propID), 1000)) / 1000 : 0;
  const inShop = ({ sellCount = 0, sellId }: PropInfo) => sellCount * (sellId ? costs.get(sellId)! : 1);
  const rows = [...costs].flatMap(([propID, cost]) => {
    const info = analysesPropConfig.getPropInfoByID(propID);
    return info ? { name: info.propName, cost, gain: Math.max(onMarket(propID), inShop(info)) } : [];
  });
  expect(rows.filter(({ gain }) => gain > 0).length).toBeGreaterThan(20);
  expect(rows.filter(({ gain, cost }) => !(gain < cost))).toEqual([]);
});

test('no card brings more coins than it costs to make it and to raise its stars', async () => {
  await openLoggedOut();
  const costs = leastCosts();
  const made = Object.values(analysesCardConfig.getCardComposeRule()).map((rule) =>
    [{ propID: rule.formulaID, propCount: 1 }, ...rule.arrMaterialInfoList].reduce(
      (sum, { propID, propCount }) => sum + propCount * costs.get(propID)!,
      rule.distCostCurrency[COIN]! * discount(COMPOSE_COIN_DISCOUNT),
    ),
  );
  const cheapest = Math.min(...made);
  const vip = Math.max(...Object.values(analysesRoleConfig.getVipInfos()).map((info) => info.upgradeProbabilityBonus));
  const skill = skillBonus(ROLE_SKILL_TYPE.CARD_UPGRADE, () => 3);
  const privilege = 100 * Math.max(...valuesOf(UPGRADE_RATIO));
  const food = { ...NullCard, cardId: Number(SingleCardID.SINGLE_ZONG_ZI) };

  /** What the next star costs on average. A failed try may take a star away, unless ingots are paid. */
  function starCost(level: number, before: number): number {
    const tries = [0, MONEY].flatMap((payment) =>
      Array.from({ length: MATERIAL_SLOTS }, (_, i) => {
        const materials = Array<CardData>(i + 1).fill(food);
        const rate = analysesCardConfig.calculateUpgradeCardRate(
          { level },
          materials,
          payment,
          0,
          vip,
          skill,
          privilege,
          0,
        );
        const { [COIN]: coins = 0, [MONEY]: ingots = 0 } = rate.distDeltaBaseValues;
        const chance = Math.min(1, rate.baseProbability / 10_000);
        const price = Math.abs(coins) + Math.abs(ingots) * coinsPerIngot();
        if (level <= SAFE_STARS) return (price + materials.length * cheapest) / chance;
        return payment ? price / chance : (price + materials.length * cheapest + (1 - chance) * before) / chance;
      }),
    );
    return Math.min(...tries);
  }

  const rows = [{ star: 0, cost: cheapest, gain: proceedsFrom(goodsOfCard(food)) }];
  for (let star = 1, step = 0; star <= CARD_MAX_LEVEL; star++) {
    step = starCost(star - 1, step);
    rows.push({ star, cost: rows.at(-1)!.cost + step, gain: proceedsFrom(goodsOfCard({ ...food, level: star })) });
  }
  expect(rows.filter(({ gain, cost }) => !(gain < cost))).toEqual([]);
});
