import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { CommonUtil } from '../../../core/commonUtil';
import { EventListener } from '../../../core/EventListener';
import { MathUtil } from '../../../core/mathUtil';
import { CHALLENGE_INIT_CARD_COUNT } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT } from '../../../define/client';
import type { CardData } from '../../../protocols/records';
import type { WaveBattle } from '../control/BattleLogicControl';

// Cards that mice drop in a single player's battle.

/** Lends the player a card for this battle. False when he has it already. */
export function addCardToHand(battle: WaveBattle, card: CardData): boolean {
  const uniqueId = String(card.cardId);
  if (battle.arrBattleCardMenuModelList.some((slot) => slot.battleCardData.uniqueId === uniqueId)) {
    const { DROP_BATTLE_CARD } = CLIENT_MESSAGE_FORM_TYPE;
    EventListener.emit(FORM_EVENT.CLIENT_MESSAGE_INFO, DROP_BATTLE_CARD, '当前卡牌已经存在战斗卡槽中');
    return false;
  }
  const modelID = MathUtil.dec2hex(card.cardId);
  const info = analysesCardConfig.getCardInfoByID(modelID);
  if (!info) return false;
  const stars = analysesCardConfig.getCardStarByID(MathUtil.dec2hex(info.baseCardId));
  const slot = battle.lendCard({
    ...CommonUtil.convertBattleEntityData(modelID, card.level, info, stars),
    uniqueId,
  });
  EventListener.emit(BATTLE_EVENT.ADD_BATTLE_DROP_CARD, slot, { ...card, uniqueId });
  return true;
}

/** Whether the card is in the hand, and has fewer placements left than at the beginning of a challenge. */
export function canRefill(battle: WaveBattle, { cardId }: CardData): boolean {
  const slot = battle.getBattleCardMenuModelById(cardId);
  return slot !== null && slot.getSurplusCanPutOnMap() < CHALLENGE_INIT_CARD_COUNT;
}

/** Allows one more placement of a card in a challenge. */
export function refillCard(battle: WaveBattle, card: CardData): void {
  const battleCard = battle.getBattleCardDataByID(battle.currentUin, MathUtil.dec2hex(card.cardId));
  if (!battleCard) return;
  if (canRefill(battle, card)) battle.updateBattleCardMenuModelById(battleCard.uniqueId, 1);
  EventListener.emit(BATTLE_EVENT.ADD_BATTLE_DROP_CARD_TYPE, card, battleCard);
}
