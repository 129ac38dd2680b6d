import { BATTLE_CARD_TYPE, MODEL_ATTRIBUTE, MODEL_TYPE } from '../../../define';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import { FOOD_LAYERS } from '../world/MapHash';
import { clearOtherSlots } from './hand';

// What happens after a model was removed. Each kind of battle lists some of these in `BattleRules.onRemoved`.

/** From this grade on, a card that ends cooldowns ends them for the whole hand. */
const WHOLE_HAND_GRADE = 2;

export function dropPrizes({ drops }: BattleBaseControl, model: EntityModel): void {
  if (model.modelType === MODEL_TYPE.ENEMY) drops.dropFrom(model);
}

/** Counts a beaten mouse, but not one that was blown out of the map. */
export function countKill({ battleGameOverData: record }: BattleBaseControl, mouse: EntityModel): void {
  const card = mouse.battleCardData;
  if (mouse.modelType !== MODEL_TYPE.ENEMY || !card || !mouse.isDie()) return;
  const isBoss = card.battleCardType === BATTLE_CARD_TYPE.BOSS;
  if (!isBoss && card.battleCardType !== BATTLE_CARD_TYPE.ENEMY) return;
  const counts = isBoss ? record.distKillBossCount : record.distKillEnemyCount;
  counts[card.modelID] = (counts[card.modelID] ?? 0) + 1;
}

const isDeadCard = (model: EntityModel) => model.modelType === MODEL_TYPE.CARD && model.battleCardData && model.isDie();

export function recordDeadCard({ battleGameOverData: record }: BattleBaseControl, food: EntityModel): void {
  if (!isDeadCard(food)) return;
  const { uniqueId, cardId } = food.battleCardData!;
  record.arrDieCardInfoList.push({ uniqueId, cardId, star: food.modelStar, row: food.row, column: food.column });
}

export function showDeadCards({ battleGameOverData, outside }: BattleBaseControl, food: EntityModel): void {
  if (isDeadCard(food)) outside.emit('SHOW_DIE_CARD_COUNT', battleGameOverData.arrDieCardInfoList.length);
}

const isClearing = (model: EntityModel) =>
  model.modelType === MODEL_TYPE.CARD && model.hasAttribute(MODEL_ATTRIBUTE.CLEAR_CD);

const clearsWholeHand = (card: EntityModel) => (card.battleCardData?.cardTransGrade ?? 0) >= WHOLE_HAND_GRADE;

const foodsInCell = ({ hash }: BattleBaseControl, { column, row }: EntityModel) =>
  FOOD_LAYERS.flatMap((layer) => hash.getMapGridModel(layer, column, row)?.battleCardData ?? []);

/** Ends the cooldown of the cards that stand in this card's cell; at a high grade, of all other cards in the hand. */
export function clearCooldowns(battle: BattleBaseControl, card: EntityModel): void {
  if (!isClearing(card)) return;
  if (clearsWholeHand(card)) {
    clearOtherSlots(battle, card);
    return;
  }
  const cardIds = foodsInCell(battle, card).map(({ cardId }) => cardId);
  for (const slot of battle.arrBattleCardMenuModelList) {
    if (cardIds.includes(slot.battleCardData.cardId)) slot.clearCardCDTime();
  }
}

/** For matches: only announces the cards whose cooldown should end, and changes no hand. */
export function announceClearedCooldowns(battle: BattleBaseControl, card: EntityModel): void {
  if (!isClearing(card)) return;
  const isWholeHand = clearsWholeHand(card);
  const cards = isWholeHand ? [] : foodsInCell(battle, card);
  if (!isWholeHand && cards.length === 0) return;
  const modelIDs = new Map(cards.map(({ cardId, modelID }) => [cardId, modelID]));
  battle.outside.emit('CLEAR_MENU_CARD_CD_TIME', modelIDs, card.modelData);
}
