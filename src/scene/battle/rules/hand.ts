import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { BATTLE_FIRE_VALUE_STATUS, CHALLENGE_INIT_CARD_COUNT, MAP_TYPE, MODEL_ATTRIBUTE } from '../../../define';
import type { BattleCardData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import { BattleCardMenuModel } from '../model/BattleCardMenuModel';
import type { EntityModel } from '../model/EntityModel';
import { addBattleCardUsedFireCount } from './battleRecord';

// The local player's hand: what his cards cost, and how many more he may place.

export interface CostResult {
  fireValueStatus: BATTLE_FIRE_VALUE_STATUS;
  currentFireCost: number;
}

/** Makes a slot for each card that the player has taken along. */
export function initBattleCardMenuModelList(battle: BattleBaseControl, mapType: number): BattleCardMenuModel[] {
  battle.arrBattleCardMenuModelList = battle.arrBattleCardMenuDataList.map((card) => {
    const slot = new BattleCardMenuModel(card);
    const chosen = battle.arrBattleCardInfoList.find(({ uniqueId }) => uniqueId === card.uniqueId);
    if (mapType !== MAP_TYPE.CHALLENGE) slot.updateSurplusCount(0);
    else {
      slot.updateChallengeCount(CHALLENGE_INIT_CARD_COUNT);
      if (chosen) slot.updateSurplusCount(chosen.cardCount);
    }
    return slot;
  });
  return battle.arrBattleCardMenuModelList;
}

/** Adds a card that was found to the hand, for this battle only. */
export function lendCard(battle: BattleBaseControl, card: BattleCardData): BattleCardMenuModel {
  const slot = new BattleCardMenuModel(card);
  slot.dropCardType = 1;
  battle.arrBattleCardMenuModelList.push(slot);
  return slot;
}

/**
 * Counts the copies of a card on the map. If `countsWaitingCards` is set, copies that join with the next frame count
 * too.
 */
export function countOnMap({ lists, rules }: BattleBaseControl, uniqueId: string): number {
  if (!uniqueId) return 0;
  const { arrCardBottomModelList, arrCardMiddleModelList, arrCardTopModelList, arrSpecialModelList } = lists;
  const foods =
    countCopies(arrCardBottomModelList, uniqueId) +
    countCopies(arrCardMiddleModelList, uniqueId) +
    countCopies(arrCardTopModelList, uniqueId);
  if (!rules.countsWaitingCards) return foods;
  return foods + countCopies(arrSpecialModelList, uniqueId) + countCopies(lists.arrDelayAddModelList, uniqueId);
}

function countCopies(models: readonly EntityModel[], uniqueId: string): number {
  let count = 0;
  for (const model of models) if (model.battleCardData?.uniqueId === uniqueId) count++;
  return count;
}

/**
 * Tells the slots how many copies of their cards stand on the map. Only for cards whose number or price depends on it.
 */
export function updateBattleOnMapCardCount(battle: BattleBaseControl): void {
  for (const slot of battle.arrBattleCardMenuModelList) {
    const { uniqueId, maxPutOnMap, upFireCost } = slot.battleCardData;
    if (maxPutOnMap <= 0 && upFireCost <= 0) continue;
    const copies = countOnMap(battle, uniqueId);
    // A team pays for a copy when it counts itself, see `checkCostFireCount`.
    slot.updateBattlePutCardStatus(copies, battle.isShared ? copies : Math.max(0, copies - 1));
  }
}

// In a team or a match, what the player does is a command, which takes effect when the server has sent it back. Until
// then, the player's hand looks as if the command had already been carried out.

const slotsOf = ({ arrBattleCardMenuModelList: foods, arrBattleEnemyMenuModelList: mice }: BattleBaseControl) => [
  ...foods,
  ...mice,
];

/** The slot of a card in the player's hand; in a match, in one of his two hands. */
export const slotOf = (battle: BattleBaseControl, { uniqueId }: BattleCardData): BattleCardMenuModel | undefined =>
  slotsOf(battle).find(({ battleCardData }) => battleCardData.uniqueId === uniqueId);

/**
 * Call this when a command for the card is sent: neither the card nor its fire can be used again. Returns a function
 * that undoes this.
 */
export function pledge(battle: BattleBaseControl, card: BattleCardData): () => void {
  const slot = slotOf(battle, card);
  const pledged = { fire: checkCostFireCount(battle, battle.currentUin, card).currentFireCost };
  if (slot) slot.pledge = pledged;
  // When this function is called, the command may be back, and the card may have been sent again with a new pledge.
  return () => {
    if (slot?.pledge === pledged) slot.pledge = null;
  };
}

/** Call this when the card's command is back: the card can be used again. */
export function redeem(battle: BattleBaseControl, card: BattleCardData): void {
  const slot = slotOf(battle, card);
  if (slot) slot.pledge = null;
}

/** The local player's fire, minus the price of cards whose commands are on their way. */
export const fireToSpend = (battle: BattleBaseControl): number =>
  slotsOf(battle).reduce(
    (fire, { pledge }) => fire - (pledge?.fire ?? 0),
    battle.getSurplusFireValue(battle.currentUin),
  );

/**
 * Cards with a limited number cost nothing; others cost more from the third copy on. In a team already from the second,
 * since a card is only paid there when its copy has been placed and counts too.
 * @param isPlaced whether this is that payment. Who is left alone in a team's battle pays as if he had begun alone
 */
export function checkCostFireCount(
  battle: BattleBaseControl,
  uin: number,
  card: BattleCardData,
  fire = uin === battle.currentUin ? fireToSpend(battle) : battle.getSurplusFireValue(uin),
  isPlaced = false,
): CostResult {
  const { fireCost, upFireCost, maxPutOnMap, uniqueId } = card;
  const count = maxPutOnMap > 0 || upFireCost > 0 ? countOnMap(battle, uniqueId) : 0;
  const { NONE, BATTLE_COUNT_ENOUGH, FIRE_NOT_ENOUGH } = BATTLE_FIRE_VALUE_STATUS;
  if (maxPutOnMap > 0)
    return { fireValueStatus: count >= maxPutOnMap ? BATTLE_COUNT_ENOUGH : NONE, currentFireCost: 0 };
  const earlier = isPlaced && !battle.isShared ? count - 1 : count;
  const currentFireCost = fireCost + upFireCost * Math.max(0, earlier - 1);
  const isTooDear = currentFireCost > fire;
  return { fireValueStatus: isTooDear ? FIRE_NOT_ENOUGH : NONE, currentFireCost };
}

/**
 * Pays for a card that a command has placed. A player who can't pay any more keeps it for free, because the card
 * already stands on all clients.
 * @returns the model, or null when nothing was paid
 */
export function costBattleCardFire(battle: BattleBaseControl, uin: number, model: EntityModel): EntityModel | null {
  const card = model.battleCardData;
  const player = battle.getBattlePlayerModel(uin);
  if (!card || !player) return null;
  // All the player's fire counts, pledged or not: all clients have to agree, and the others don't know what he has
  // pledged.
  const fire = battle.getSurplusFireValue(uin);
  const { fireValueStatus, currentFireCost } = checkCostFireCount(battle, uin, card, fire, true);
  if (fireValueStatus !== BATTLE_FIRE_VALUE_STATUS.NONE) return null;
  const paid = player.addFireValue(-currentFireCost, model);
  if (uin === battle.currentUin) addBattleCardUsedFireCount(battle.battleGameOverData, card, paid);
  return model;
}

/** Ends the cooldown of all cards except the model's own and others that end cooldowns. */
export function clearOtherSlots({ arrBattleCardMenuModelList }: BattleBaseControl, { modelData }: EntityModel): void {
  for (const slot of arrBattleCardMenuModelList) {
    const { modelID } = slot.battleCardData;
    const attribute = analysesCardConfig.getModelData(modelID)?.attribute ?? 0;
    if (modelID !== modelData.modelID && !(attribute & MODEL_ATTRIBUTE.CLEAR_CD)) slot.clearCardCDTime();
  }
}

/** Begins the cooldown of a card. */
export function updateBattleCardCdTime({ arrBattleCardMenuModelList }: BattleBaseControl, card: BattleCardData): void {
  for (const slot of arrBattleCardMenuModelList) {
    if (slot.battleCardData.uniqueId === card.uniqueId) slot.updateBattleSurplusTime();
  }
}
