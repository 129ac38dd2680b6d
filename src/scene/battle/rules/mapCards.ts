import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { MathUtil } from '../../../core/mathUtil';
import { CARD_MAX_LEVEL, MODEL_TYPE } from '../../../define';
import type { BattleCardData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';

/** What a map or a wave brings: a configured card at a star level. Foods beyond the highest star have none. */
export function cardAtStar(modelID: string, level: number): BattleCardData | null {
  const isFood = analysesCardConfig.getCardInfoByID(modelID)?.modelType === MODEL_TYPE.CARD;
  const star = isFood && level > CARD_MAX_LEVEL ? 0 : level;
  const card = analysesCardConfig.getBattleCardData(modelID, star);
  return card && { ...card, level: 0, star };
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
