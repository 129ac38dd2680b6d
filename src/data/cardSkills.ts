/** How far the skills of cards are trained, and who can still learn. All cards of a kind share one skill. */
import { analysesCardConfig } from '../config/analysesCardConfig';
import type { TrainInfo } from '../config/records/card';
import { MathUtil } from '../core/mathUtil';
import { TRAINED_PAST_TOP } from '../define';
import { cardServerData } from './cardServerData';
import { roleServerData } from './roleServerData';

export const idOf = ({ modelID }: TrainInfo): number => MathUtil.hex2int(modelID);
export const recordOf = (info: TrainInfo) => roleServerData.getTrainSkillDataByID(idOf(info));
export const levelOf = (info: TrainInfo) =>
  analysesCardConfig.getSkillLevelByPoint(info.modelID, recordOf(info)?.skillPoint ?? 0);

/**
 * Whether the skill has just reached its highest level. The player is asked before he trains it further, since the
 * skill then gets a date on which it expires.
 */
export const restsAtTop = (info: TrainInfo): boolean =>
  levelOf(info).currentLevel >= analysesCardConfig.getTopSkillLevel(info.modelID) &&
  recordOf(info)?.trainType !== TRAINED_PAST_TOP;

/** Those of the cards that the player owns and that can take a lesson. Lent cards, which have an expiry date, don't count. */
export function learners(infos: readonly TrainInfo[]): TrainInfo[] {
  const owned = [...cardServerData.getCardDataList().values()].filter(({ expiredTime }) => !expiredTime);
  const kinds = new Set(
    owned.map(({ cardId }) => analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId))?.baseCardId),
  );
  return infos.filter((info) => kinds.has(idOf(info)) && !restsAtTop(info));
}
