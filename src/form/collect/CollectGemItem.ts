import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { DIST_EQUIP_POS_TYPE, DIST_GEM_SKILL_TYPE } from '../../define';
import { register } from '../../engine';
import { firstGemOf } from '../role/equipment';
import { CollectShelf, type Preview } from './CollectShelf';
import { gemIDs } from './collectables';
import { propSources } from './sources';
import { tryOn } from './tryOn';

/** The book's page of gems. Each gem is shown in the first weapon that it fits. */
export class CollectGemItem extends CollectShelf {
  protected listIDs = gemIDs;

  protected previewOf(baseGemID: string): Preview | null {
    const gem = analysesEquipConfig.getGunGemByBaseID(baseGemID);
    if (!gem) return null;
    const prop = analysesPropConfig.getPropInfoByID(baseGemID);
    const weapon = analysesCardConfig.getModelInfoByID(gem.arrInlayEquipList[0]?.modelID ?? '');
    const texts: Preview = {
      name: gem.gemName,
      desc: prop?.propDesc ?? '',
      lines: [
        ['武器类型:', weapon ? `${DIST_EQUIP_POS_TYPE[weapon.pos]}宝石` : ''],
        ['宝石强化', DIST_GEM_SKILL_TYPE[gem.gemSkillType]?.desc ?? ''],
      ],
    };
    if (!weapon) return texts;
    // The book lists kinds of gems, but what players win, buy and wear are gems of a certain level.
    const gemID = firstGemOf(baseGemID);
    const level = analysesEquipConfig.getGemLevelByID(gemID);
    return {
      ...texts,
      battle: tryOn(weapon, level ? [{ ...level, gemID: baseGemID }] : []),
      sources: propSources(gemID),
    };
  }
}
register('CollectGemItem', CollectGemItem);
