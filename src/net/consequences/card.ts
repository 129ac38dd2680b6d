import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import { ownedCount } from '../../data/ownedCount';
import { roleValue } from '../../data/roleServerData';
import { GAME_CODE } from '../../define';
import { changeOf, changeOfCards } from './changeOf';
import type { Rows } from './consequence';

/** The props that making a card uses up. Some operators' cards need no formula. */
function ingredientsOf(cardId: number, spicesId: number): string[] {
  const rule = analysesCardConfig.getCardComposeRuleByID(MathUtil.dec2hex(cardId));
  const spice = spicesId ? analysesPropConfig.getSpiceInfoByID(MathUtil.dec2hex(spicesId)) : undefined;
  const materials = rule
    ? [...(rule.formulaID ? [rule.formulaID] : []), ...rule.arrMaterialInfoList.map(({ propID }) => propID)]
    : [];
  return spice && ownedCount(spice.propID) >= spice.propCount ? [...materials, spice.propID] : materials;
}

export const card: Rows<'card'> = {
  CardAttrFresh: { spends: true, tells: ({ uniqueId }) => changeOfCards(uniqueId) },
  CardAttrInherit: {
    spends: true,
    tells: ({ baseUniqueId, inheritUniqueId }) => changeOfCards(baseUniqueId, inheritUniqueId),
  },
  CardCompose: {
    spends: true,
    tells: ({ cardId, spicesId }) => changeOf(...ingredientsOf(cardId, spicesId).map((id) => () => ownedCount(id))),
  },
  CardLevelUp: { spends: true, tells: ({ cardId }) => changeOf(() => cardServerData.getCardLevelDataById(cardId)) },
  CardTransfer: {
    spends: true,
    tells({ uniqueId }) {
      const isTold = changeOfCards(uniqueId);
      return ({ transferStatus }) => transferStatus === GAME_CODE.FAILED || isTold();
    },
  },
  CardUpgrade: {
    spends: true,
    tells({ uniqueId, arrUniqueIds, costType }) {
      const isRaised = changeOfCards(uniqueId);
      // Who has paid for the chance keeps the materials, unless that costs nothing for a card of few stars. The next try
      // may have another price.
      const hasPaid = changeOf(() => roleValue(costType));
      const areUsedUp = changeOfCards(...arrUniqueIds);
      return ({ upgradeStatus }) => (upgradeStatus === GAME_CODE.FAILED || isRaised()) && (hasPaid() || areUsedUp());
    },
  },
  // No message tells whether a card is locked.
  LockCardData: {
    spends: false,
    learns: ({ uniqueId, lockValue }) => cardServerData.updateLockCardData(uniqueId, lockValue),
  },
};
