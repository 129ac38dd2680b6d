/** Cards have a level for each kind, besides the stars of the single card. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { COST_TYPE, GAME_CODE } from '../../src/define';
import { kept } from '../kept';
import type { Player } from '../Player';
import { serve } from '../serve';

const { SUCCESS } = GAME_CODE;

/** Levels by the card id of the kind's first form. */
export const cardLevels = kept('cardLevels', (): Record<number, number> => ({}));

/** What the level of a card's kind adds to its attack. It counts for all forms of the kind. */
export function levelBonus(player: Player, cardId: number): number {
  const kind = analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId))?.baseCardId ?? cardId;
  return (
    analysesCardConfig.getCardLevelUpInfoByID(MathUtil.dec2hex(kind))?.arrLevelValueList[
      cardLevels(player)[kind] ?? 0
    ] ?? 0
  );
}

serve('logic/card/GetCardLevelDataList', (_request, player) => ({
  code: SUCCESS,
  arrCardLevelDataList: Object.entries(cardLevels(player)).map(([id, level]) => ({
    uin: player.uin,
    cardId: Number(id),
    level,
  })),
}));

serve('logic/card/CardLevelUp', ({ cardId }, player) => {
  const level = cardLevels(player)[cardId] ?? 0;
  const info = analysesCardConfig.getCardLevelUpInfoByID(MathUtil.dec2hex(cardId));
  const step = info && analysesCardConfig.getNextCardLevelCost(info.modelID, level);
  if (!info || !step) return GAME_CODE.CONFIG_NOT_EXIST;
  if (level >= info.limitLevel) return GAME_CODE.CARD_MAX_LEVEL_LIMIT;
  const coins = step.arrCostCurrencyList.reduce((sum, { value }) => sum + value, 0);
  const materials = info.arrMaterialInfoList.map(({ propID }, i) => ({
    propID,
    propCount: step.arrMaterialCountList[i] ?? 0,
  }));
  const paid = player.payWith({ [COST_TYPE.COIN]: coins }, materials);
  if (paid !== SUCCESS) return paid;
  const { uin } = player;
  cardLevels(player)[cardId] = level + 1;
  player.push('logic/notify/NotifyUpdateCardLevelData', { uin, cardLevelData: { uin, cardId, level: level + 1 } });
  return SUCCESS;
});
