/*
 * Serves two tabs of the book with one class. The tab's award type decides whether foods or mice
 * are listed, and each listed model ID yields both the cell's record and the preview of the chosen
 * card.
 */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import type { ItemRecord } from '../../data/items';
import {
  ARR_CARD_BASE_TYPE,
  ARR_SKILL_TYPE_DATA,
  ARR_UPGRADE_TYPE_DATA,
  AWARD_TYPE,
  DATA_TYPE,
  MODEL_TYPE,
} from '../../define';
import { register } from '../../engine';
import { AlbumCard } from '../base/AlbumCard';
import { CollectShelf, type Preview } from './CollectShelf';
import { cardIDs } from './collectables';
import { cardSources } from './sources';

/** The book's pages of foods and of mice. */
export class CollectCardItem extends CollectShelf {
  protected override cellType = AlbumCard;
  protected override columns = 3;

  /**
   * Relies on `awardType`, which `updateCollectAwardInfo` sets before it calls `fill`.
   */
  protected listIDs(): string[] {
    return cardIDs(this.awardType === AWARD_TYPE.ENEMY_COLLECT ? MODEL_TYPE.ENEMY : MODEL_TYPE.CARD);
  }

  protected override recordOf(modelID: string): ItemRecord {
    return { dataType: DATA_TYPE.MODEL, modelID };
  }

  /**
   * Needs both the model and the card record; if either is missing, null keeps the previous
   * preview on the page.
   */
  protected previewOf(modelID: string): Preview | null {
    const model = analysesCardConfig.getModelInfoByID(modelID);
    const card = analysesCardConfig.getCardInfoByID(modelID);
    if (!model || !card) return null;
    // The skill is looked up by the base card's number, converted to a hex ID, and not by
    // `modelID`. A card without a skill gets an empty name below.
    const skill = analysesCardConfig.getCardSkillAttrsByID(MathUtil.dec2hex(card.baseCardId));
    const baseName = ARR_CARD_BASE_TYPE.find(({ baseType }) => baseType === card.baseType)?.label ?? '未知';
    const upgradeName = ARR_UPGRADE_TYPE_DATA.find(({ upgradeType }) => upgradeType === card.upgradeType)?.label ?? '';
    const skillName = ARR_SKILL_TYPE_DATA.find(({ skillType }) => skillType === skill?.skillType)?.name ?? '';
    // Mice have a fixed upgrade text and an empty third line, whatever their card record says.
    const isMouse = model.modelType === MODEL_TYPE.ENEMY;
    return {
      name: model.modelName,
      desc: model.modelDesc,
      lines: [
        ['卡牌类型：', baseName],
        ['强化效果：', isMouse ? '强化体力' : upgradeName],
        isMouse ? ['', ''] : ['训练能力：', skillName],
      ],
      battle: { mapId: card.miniMapID, model },
      sources: cardSources(model, card),
    };
  }
}
register('CollectCardItem', CollectCardItem);
