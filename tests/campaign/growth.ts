/** How a player grows: what he earns goes into the cards that he takes along, as soon as the game lets him. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { analysesCookeryConfig } from '../../src/config/analysesCookeryConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { MathUtil } from '../../src/core/mathUtil';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { activityServerData } from '../../src/data/activityServerData';
import { canRaiseCardLevel } from '../../src/data/cardLevels';
import { equipServerData } from '../../src/data/equipServerData';
import { guideData } from '../../src/data/guide';
import { heldCount } from '../../src/data/items';
import { roleValue } from '../../src/data/roleServerData';
import {
  CARD_COOKERY_MAX_LEVEL,
  EQUIP_WEAR_STATUS,
  GAME_PROP_ID,
  GRID_TYPE,
  ROLE_BASE_ID,
  SHOP_TYPE_INDEX,
} from '../../src/define';
import { FormPath } from '../../src/define/client';
import { positionOf } from '../../src/form/base/RoleFigure';
import * as dishes from '../../src/form/cookery/dishes';
import { wornEquips } from '../../src/form/role/equipment';
import { lessonsFor, pupils } from '../../src/form/skill/training';
import { logicClient } from '../../src/net/LogicClient';
import type { CardData } from '../../src/protocols/records';
import type { Session } from '../play/Session';
import { act } from './act';
import { handFor } from './battles';
import { raiseStars } from './stars';

/** Improves one thing. The result tells whether there was anything to do. */
type Step = (me: Session, hand: CardData[]) => Promise<boolean>;

/**
 * Server records carry card IDs as numbers, while the config tables are looked up by hexadecimal
 * strings.
 */
const modelIDOf = ({ cardId }: CardData) => MathUtil.dec2hex(cardId);
/**
 * Level and skill lookups go by the base card, so cards of one kind share one ID here. A card
 * whose config or base is missing falls back to its own ID.
 */
const baseOf = (card: CardData) =>
  MathUtil.dec2hex(analysesCardConfig.getCardInfoByID(modelIDOf(card))?.baseCardId ?? card.cardId);
const goodsIn = (shop: SHOP_TYPE_INDEX) => analysesGameConfig.getShopPropInfosByType(shop) ?? [];

/** Puts on a piece of equipment where the player wears nothing yet. */
const dress: Step = async (me) => {
  // Positions are compared, not items, so a second piece for an occupied position is passed over
  // and nothing worn gets replaced. After each piece the step runs again and reads the worn
  // positions afresh.
  const worn = wornEquips().map(({ itemId }) => positionOf(itemId));
  const held = equipServerData.getAllEquipDataList(systemTimeMgr.systemTime);
  const piece = held.find(({ itemId }) => !worn.includes(positionOf(itemId)));
  if (!piece) return false;
  const { WEARING } = EQUIP_WEAR_STATUS;
  await act(me, 'dressing', logicClient.ApiWearEquip(piece.uniqueId, WEARING, positionOf(piece.itemId)));
  return true;
};

/** Buys a slot for one more card in battles. */
const buySlot: Step = async (me) => {
  const goods = goodsIn(SHOP_TYPE_INDEX.PROP).find(({ propID }) => propID === GAME_PROP_ID.BATTLE_SLOT);
  const limit = analysesConfig.getBagGridLimitInfo(GRID_TYPE.BATTLE);
  // Slots owned are the initial ones plus those added since. With an `initCount` of 4 and a
  // `battleGridCount` of 2 that makes 6, and a `maxCount` of 6 would end the step. Data not yet
  // loaded counts as none added.
  const slots = (limit?.initCount ?? 0) + (activityServerData.getAwardData()?.battleGridCount ?? 0);
  if (!goods || !limit || slots >= limit.maxCount || roleValue(ROLE_BASE_ID.MONEY) < goods.costCurrency.costValue)
    return false;
  // Buying only yields an item; the second call uses it up to add the slot, so the order matters.
  await act(me, 'buying a slot', logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.PROP, goods.propIndex, 1));
  await act(me, 'adding a slot', logicClient.ApiRequestUsePropData(MathUtil.hex2int(goods.propID), 1));
  return true;
};

/**
 * The first card of the hand that can go up is taken, so the order of the hand decides who is
 * served first. Cards without level data drop out through the empty list.
 */
const raiseLevel: Step = async (me, hand) => {
  const info = hand
    .flatMap((card) => analysesCardConfig.getCardLevelUpInfoByID(baseOf(card)) ?? [])
    .find(canRaiseCardLevel);
  if (info) await act(me, 'raising a level', logicClient.ApiCardLevelUp(MathUtil.hex2int(info.modelID)));
  return info !== undefined;
};

/**
 * Only pupils whose kind is in the hand may learn, so books aren't spent on cards that stay at
 * home. With no fitting lesson the destructuring gives undefined, which ends the step.
 */
const readBook: Step = async (me, hand) => {
  const kinds = hand.map(baseOf);
  const [lesson] = lessonsFor(pupils().filter(({ modelID }) => kinds.includes(modelID)));
  if (lesson) await act(me, 'reading', logicClient.ApiUpgradeCardSkill(lesson.cardId, lesson.propsId));
  return lesson !== undefined;
};

/**
 * Dishes don't depend on the hand. Each run makes at most one call and then returns, so the next
 * run judges every dish by the new holdings.
 */
const cook: Step = async (me) => {
  for (const dish of Object.values(analysesCookeryConfig.getCookeryInfos())) {
    const level = dishes.levelOf(dish);
    const id = dishes.idOf(dish);
    // No level means that the dish isn't learned yet. That takes its formula and all of its cards
    // collected.
    if (level === undefined) {
      if (!dishes.hasFormula(dish) || !dishes.cardsOf(dish).every(dishes.isCollected)) continue;
      await act(me, 'learning a dish', logicClient.ApiComposeCookery(id, [], 0));
      return true;
    }
    // At the top level this is false, without asking for a material; the next line treats that
    // like a missing material and moves on to the next dish.
    const material = level < CARD_COOKERY_MAX_LEVEL && dishes.materialOf(dish, level);
    if (!material || heldCount(material.propID) < material.propCount) continue;
    await act(me, 'improving a dish', logicClient.ApiUpgradeCookery(id));
    return true;
  }
  return false;
};

/**
 * The slot comes before the card steps, because a further slot lets one more card into the hand
 * that they improve.
 */
const WAYS: [form: string, step: Step][] = [
  [FormPath.ROLE_FORM, dress],
  [FormPath.SHOP_FROM, buySlot],
  [FormPath.COMPOSE_FORM, raiseLevel],
  [FormPath.TRAIN_SKILL_FORM, readBook],
  [FormPath.COOKERY_FROM, cook],
];

/** Improves the player's cards for the next try at this stage, as far as the game allows it. */
export async function grow(me: Session, map: MapInfo): Promise<void> {
  for (const [form, step] of WAYS) {
    // Each step does one thing and reports true, so it repeats until nothing is left to do. The
    // hand is built anew for every run. A step that reported true without changing anything would
    // loop forever.
    if (guideData.isFormOpen(form)) while (await step(me, handFor(map)));
  }
  // Stars come last, with what the other steps have left over. The hand is passed as a function,
  // so that it can be read again while cards change.
  if (guideData.isFormOpen(FormPath.COMPOSE_FORM)) await raiseStars(me, () => handFor(map));
}
