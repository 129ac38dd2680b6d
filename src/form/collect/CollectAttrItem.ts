/*
 * Lists the talents for the shelf and turns a chosen one into a preview: the item leads to a
 * talent level, the level to its talent, and the talent to a card that demonstrates it.
 */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { getRandomItemFromArray, MathUtil } from '../../core/mathUtil';
import { propNameOf } from '../../data/items';
import { RAND_ATTR_TYPE } from '../../define';
import { register } from '../../engine';
import { talentText } from '../bag/tipTexts';
import { CollectShelf, type Preview } from './CollectShelf';
import { talentIDs } from './collectables';
import { talentSources } from './sources';

/** The book's page of talents. Each talent is shown on a random card that can have it. */
export class CollectAttrItem extends CollectShelf {
  protected listIDs = talentIDs;

  protected previewOf(propID: string): Preview | null {
    const level = analysesCardConfig.getRandAttrByID(propID);
    const talent = level && analysesCardConfig.getCardRandAttrByID(level.attrId);
    // Null leaves the page as it was.
    if (!talent) return null;
    // The shelf empties the two lines that are not given.
    const lines = [[propNameOf(propID), talent.name]] as const;
    // Drawn anew for each preview, so choosing the same talent again may show another card.
    const kind = getRandomItemFromArray(talent.arrRandAttrTypes) ?? RAND_ATTR_TYPE.ATTACK_CARD;
    const card = getRandomItemFromArray(analysesCardConfig.getCardInfoListByRandType(kind));
    // Without a card only the lines change; name, description, battle and sources stay.
    if (!card) return { lines };
    return {
      name: talent.name,
      desc: talentText(level),
      lines,
      battle: { mapId: card.miniMapID, model: analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(card.cardId)) },
      sources: talentSources(propID),
    };
  }
}
register('CollectAttrItem', CollectAttrItem);
