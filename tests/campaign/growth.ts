/** How a player grows: what he earns goes into the cards that he takes along, as soon as the game lets him. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { analysesCookeryConfig } from '../../src/config/analysesCookeryConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import type { ShopPropInfo } from '../../src/config/records/game';
import { MathUtil } from '../../src/core/mathUtil';
import { activityServerData } from '../../src/data/activityServerData';
import { canRaiseCardLevel } from '../../src/data/cardLevels';
import { guideData } from '../../src/data/guide';
import { roleValue } from '../../src/data/roleServerData';
import {
  CARD_COOKERY_MAX_LEVEL,
  CARD_MAX_LEVEL,
  COST_TYPE,
  GAME_CODE,
  GAME_PROP_ID,
  GRID_TYPE,
  MODEL_TYPE,
  ROLE_BASE_ID,
  SHOP_TYPE_INDEX,
} from '../../src/define';
import { FormPath } from '../../src/define/constant';
import { heldCount } from '../../src/form/base/items';
import { getBattleCardList } from '../../src/form/battle/hud/deckRules';
import { costIn, upgradeRate } from '../../src/form/compose/chances';
import { upgradeEntries } from '../../src/form/compose/lists';
import { automaticClover } from '../../src/form/compose/upgradeRules';
import * as dishes from '../../src/form/cookery/dishes';
import { lessonsFor, pupils } from '../../src/form/skill/training';
import { logicClient } from '../../src/net/LogicClient';
import type { CardData } from '../../src/protocols/records';
import type { Session } from '../play/Session';
import { act } from './act';
import { handFor } from './battles';

const FUEL_SLOTS = 3;

/** Answers whether there was anything to do. */
type Step = (me: Session, hand: CardData[]) => Promise<boolean>;

const modelIDOf = ({ cardId }: CardData) => MathUtil.dec2hex(cardId);
const baseOf = (card: CardData) =>
  MathUtil.dec2hex(analysesCardConfig.getCardInfoByID(modelIDOf(card))?.baseCardId ?? card.cardId);
const goodsIn = (shop: SHOP_TYPE_INDEX) => analysesGameConfig.getShopPropInfosByType(shop) ?? [];

/** One more card to take along. */
const buySlot: Step = async (me) => {
  const goods = goodsIn(SHOP_TYPE_INDEX.PROP).find(({ propID }) => propID === GAME_PROP_ID.BATTLE_SLOT);
  const limit = analysesConfig.getBagGridLimitInfo(GRID_TYPE.BATTLE);
  const slots = (limit?.initCount ?? 0) + (activityServerData.getAwardData()?.battleGridCount ?? 0);
  if (!goods || !limit || slots >= limit.maxCount || roleValue(ROLE_BASE_ID.MONEY) < goods.costCurrency.costValue)
    return false;
  await act(me, 'buying a slot', logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.PROP, goods.propIndex, 1));
  await act(me, 'adding a slot', logicClient.ApiRequestUsePropData(MathUtil.hex2int(goods.propID), 1));
  return true;
};

const raiseLevel: Step = async (me, hand) => {
  const info = hand
    .flatMap((card) => analysesCardConfig.getCardLevelUpInfoByID(baseOf(card)) ?? [])
    .find(canRaiseCardLevel);
  if (info) await act(me, 'raising a level', logicClient.ApiCardLevelUp(MathUtil.hex2int(info.modelID)));
  return info !== undefined;
};

const readBook: Step = async (me, hand) => {
  const kinds = hand.map(baseOf);
  const [lesson] = lessonsFor(pupils().filter(({ modelID }) => kinds.includes(modelID)));
  if (lesson) await act(me, 'reading', logicClient.ApiUpgradeCardSkill(lesson.cardId, lesson.propsId));
  return lesson !== undefined;
};

const cook: Step = async (me) => {
  for (const dish of Object.values(analysesCookeryConfig.getCookeryInfos())) {
    const level = dishes.levelOf(dish);
    const id = dishes.idOf(dish);
    if (level === undefined) {
      if (!dishes.hasFormula(dish) || !dishes.cardsOf(dish).every(dishes.isCollected)) continue;
      await act(me, 'learning a dish', logicClient.ApiComposeCookery(id, [], 0));
      return true;
    }
    const material = level < CARD_COOKERY_MAX_LEVEL && dishes.materialOf(dish, level);
    if (!material || heldCount(material.propID) < material.propCount) continue;
    await act(me, 'improving a dish', logicClient.ApiUpgradeCookery(id));
    return true;
  }
  return false;
};

/** A try to give a card one more star. */
interface Feeding {
  card: CardData;
  fuel: CardData[];
  bought: { goods: ShopPropInfo; count: number } | null;
  cloverID: string | null;
  price: number;
  chance: number;
}
const expectedPrice = ({ price, chance }: Feeding) => price / chance;

/** Foods that the shop sells for coins. */
const fuelGoods = () =>
  goodsIn(SHOP_TYPE_INDEX.CARD).flatMap((goods) => {
    const card = analysesPropConfig.getGiftCardInfo(goods.propID);
    const isFood = card && analysesCardConfig.getModelInfoByID(modelIDOf(card))?.modelType === MODEL_TYPE.CARD;
    return isFood && goods.costCurrency.costType === COST_TYPE.COIN ? [{ goods, card }] : [];
  });

/** With spare cards, and with what he could buy for it. */
function feedings(card: CardData, spares: readonly CardData[]): Feeding[] {
  const cloverID = automaticClover(card, CARD_MAX_LEVEL, heldCount);
  const usable = spares.filter((spare) => upgradeRate(card, [spare], 0, 0).code === GAME_CODE.SUCCESS);
  const shop = [null, ...fuelGoods()];
  const ways = shop.flatMap((offer) =>
    [0, 1, 2, 3].flatMap((own) => (offer ? [1, 2, 3] : [0]).map((count) => ({ own, offer, count }))),
  );
  return ways.flatMap(({ own, offer, count }) => {
    const fuel = usable.slice(0, own);
    const all = [...fuel, ...Array.from({ length: count }, () => offer!.card)];
    if (!all.length || all.length > FUEL_SLOTS || fuel.length < own) return [];
    const rate = upgradeRate(card, all, 0, cloverID ? MathUtil.hex2int(cloverID) : 0);
    if (rate.code !== GAME_CODE.SUCCESS || rate.baseProbability <= 0) return [];
    const price = costIn(rate, COST_TYPE.COIN) + count * (offer?.goods.costCurrency.costValue ?? 0);
    const bought = offer && { goods: offer.goods, count };
    return [{ card, fuel, bought, cloverID, price, chance: Math.min(1, rate.baseProbability / 10_000) }];
  });
}

function bestFeeding(card: CardData): Feeding | undefined {
  const best = new Set(getBattleCardList().map(({ uniqueId }) => uniqueId));
  const spares = upgradeEntries().filter(({ uniqueId }) => !best.has(uniqueId));
  return feedings(card, spares).sort((a, b) => expectedPrice(a) - expectedPrice(b))[0];
}

/** He begins only what his coins are likely to finish. */
const raiseStar: Step = async (me, hand) => {
  const coins = roleValue(ROLE_BASE_ID.COIN);
  const feeding = hand.flatMap((card) => bestFeeding(card) ?? []).find((one) => expectedPrice(one) <= coins);
  if (!feeding) return false;
  const { card, fuel, bought, cloverID } = feeding;
  const known = new Set(upgradeEntries().map(({ uniqueId }) => uniqueId));
  if (bought) {
    const { goods, count } = bought;
    await act(me, 'buying fuel', logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.CARD, goods.propIndex, count));
  }
  const added = upgradeEntries().filter(({ uniqueId }) => !known.has(uniqueId));
  const fuelIds = [...fuel, ...added].map(({ uniqueId }) => uniqueId);
  const clover = cloverID ? MathUtil.hex2int(cloverID) : 0;
  await act(me, 'raising a star', logicClient.ApiCardUpgrade(card.uniqueId, fuelIds, clover, 0, 0));
  return true;
};

const WAYS: [form: string, step: Step][] = [
  [FormPath.SHOP_FROM, buySlot],
  [FormPath.COMPOSE_FORM, raiseLevel],
  [FormPath.COMPOSE_FORM, raiseStar],
  [FormPath.TRAIN_SKILL_FORM, readBook],
  [FormPath.COOKERY_FROM, cook],
];

/** For the next try at this stage. */
export async function grow(me: Session, map: MapInfo): Promise<void> {
  for (const [form, step] of WAYS) {
    if (!guideData.isFormOpen(form)) continue;
    while (await step(me, handFor(map)));
  }
}
