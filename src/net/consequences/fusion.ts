/*
 * Holds back the replies to the paid fusion calls until the card's fusion record has changed. A
 * reset is free and waits for nothing.
 */
import { cardServerData } from '../../data/cardServerData';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

const changeOfFusionCard = ({ uniqueId }: { uniqueId: string }) =>
  changeOf(() => cardServerData.getFusionCardData(uniqueId));

export const fusion: Rows<'fusion'> = {
  ResetFusionBattleData: { spends: false },
  TransferFusionCardData: { spends: true, tells: changeOfFusionCard },
  UpgradeFusionCardData: { spends: true, tells: changeOfFusionCard },
};
