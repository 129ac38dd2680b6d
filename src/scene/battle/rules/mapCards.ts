import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { CommonUtil } from '../../../core/commonUtil';
import { MathUtil } from '../../../core/mathUtil';
import type { BattleCardData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';

/** A card from the tables at a star level, as maps and waves bring it. */
export function cardAtStar(modelID: string, level: number): BattleCardData | null {
  const info = analysesCardConfig.getCardInfoByID(modelID);
  const cardStar = analysesCardConfig.getCardStarByID(modelID);
  return info ? CommonUtil.convertBattleEntityData(modelID, level, info, cardStar) : null;
}

/** The best card of the same family that any player holds; the first one on a tie. */
export function getFixedEntityData(battle: BattleBaseControl, modelID: string): BattleCardData | null {
  const baseCardId = analysesCardConfig.getCardInfoByID(modelID)?.baseCardId;
  let best: BattleCardData | null = null;
  for (const uin of [...battle.distPlayerBattleCardDatas.keys()].sort((a, b) => a - b)) {
    for (const card of battle.distPlayerBattleCardDatas.get(uin)!.values()) {
      if (card.baseCardId === baseCardId && (!best || card.star > best.star)) best = card;
    }
  }
  return best;
}

/** Whether a model stands for the wanted one: it is that model, or a higher form of it. */
export const isOfFamily = (modelID: string, card: BattleCardData | null, wantedID: string): boolean =>
  modelID === wantedID || (card !== null && MathUtil.dec2hex(card.baseCardId) === wantedID);
