/*
 * Defines the calls for fusion cards, which share the `CardData` record with ordinary cards and
 * are named by `uniqueId`.
 */
import { code } from '../fields';
import { CardData } from '../records';
import { api, f, list, opt, text } from '../schema';

export const fusion = {
  GetFusionCardDataList: api(545, [], [code, opt('arrFusionCardDataList', list(CardData))]),
  ResetFusionBattleData: api(553, [], [code]),
  TransferFusionCardData: api(549, [f('uniqueId', text)], [code]),
  UpgradeFusionCardData: api(550, [f('uniqueId', text)], [code]),
};
