import { BATTLE_RESULT_TYPE, MODEL_ID } from '../../../define';
import type { BattleCardData, BattleGameOverData } from '../../../protocols/records';

/** An empty record of a battle: what it has cost and brought, as the servers learn it at its end. */
export const newBattleGameOverData = (): BattleGameOverData => ({
  passUniqueId: '',
  mapId: 0,
  uniqueId: 0,
  battleResult: BATTLE_RESULT_TYPE.NONE,
  time: 0,
  totalFireValue: 0,
  surplusFireValue: 0,
  ourTowerCount: 0,
  speedValue: 0,
  arrDieCardInfoList: [],
  waveSkipTimes: 0,
  autoFight: 0,
  teamData: null,
  distUseCardInfos: {},
  distKillEnemyCount: {},
  distKillBossCount: {},
  distDropPropCount: {},
  arrBattleScoreDataList: [],
});

/**
 * Counts a card that the player has placed, and the fire that he has paid for it.
 * @param change of the player's fire: below 0 for a card that was paid
 */
export function addBattleCardUsedFireCount(record: BattleGameOverData, card: BattleCardData, change: number): void {
  if (card.modelID === MODEL_ID.MODEL_SHOVEL) return;
  const { cardId, star } = card;
  const key = card.uniqueId || card.modelID;
  const used = record.distUseCardInfos[key] ?? { cardId, useCount: 0, costValue: 0, star };
  record.distUseCardInfos[key] = used;
  used.useCount++;
  used.costValue += change;
}

/** A placed card raises the score of whoever placed it. */
export function addCardScore(record: BattleGameOverData, { uin, fireCost, star }: BattleCardData): void {
  const score = record.arrBattleScoreDataList.find((entry) => entry.uin === uin);
  if (!score) return;
  score.battleScore += 5 * (fireCost + 10 * star);
  score.cardCount++;
}
