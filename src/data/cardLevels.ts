/** The level of a kind of card, which all cards of that kind share. */
import { analysesCardConfig } from '../config/analysesCardConfig';
import type { CardLevelUpInfo } from '../config/records/card';
import { MathUtil } from '../core/mathUtil';
import { ROLE_BASE_ID } from '../define';
import { cardServerData } from './cardServerData';
import { ownedCount } from './ownedCount';
import { roleServerData } from './roleServerData';

export const cardLevelOf = ({ modelID }: CardLevelUpInfo): number =>
  cardServerData.getCardLevelDataById(MathUtil.hex2int(modelID))?.level ?? 0;

/** Whether there is a next level and the player can pay for it. The button, the red dots and the guide use this. */
export function canRaiseCardLevel(info: CardLevelUpInfo): boolean {
  const level = cardLevelOf(info);
  const cost = analysesCardConfig.getNextCardLevelCost(info.modelID, level);
  if (!cost || level >= info.limitLevel) return false;
  const coins = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COIN);
  return (
    cost.arrCostCurrencyList.every(({ value }) => value <= coins) &&
    info.arrMaterialInfoList.every(({ propID }, i) => ownedCount(propID) >= (cost.arrMaterialCountList[i] ?? 0))
  );
}
