/*
 * Lists equipment and describes the chosen piece by its slot and by whether it takes gems, while
 * `tryOn` supplies the battle that shows it. If a piece has no sources, the shelf hides that part
 * of the page.
 */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { MathUtil } from '../../core/mathUtil';
import type { ItemRecord } from '../../data/items';
import { DATA_TYPE, DIST_EQUIP_POS_TYPE, NullEquip } from '../../define';
import { register } from '../../engine';
import { CollectShelf, type Preview } from './CollectShelf';
import { equipIDs } from './collectables';
import { equipSources } from './sources';
import { tryOn } from './tryOn';

/** The book's page of equipment. */
export class CollectEquipItem extends CollectShelf {
  protected listIDs = equipIDs;
  /** Most such pieces can only be forged. */
  protected override isFoundInStages = false;

  /**
   * `NullEquip` is spread first, so that the type and the ID given here replace its own. The ID is
   * a hex string in the book but a number in the record.
   */
  protected override recordOf(modelID: string): ItemRecord {
    return { ...NullEquip, dataType: DATA_TYPE.EQUIP, itemId: MathUtil.hex2int(modelID) };
  }

  /**
   * Every listed ID must have a model and a card record: unlike other pages, this one has no null
   * result and would throw.
   */
  protected previewOf(modelID: string): Preview {
    const model = analysesCardConfig.getModelInfoByID(modelID)!;
    const takesGems = analysesEquipConfig.getGunGemByEquipID(modelID).length > 0;
    return {
      name: model.modelName,
      desc: model.modelDesc,
      lines: [
        ['装备类型：', DIST_EQUIP_POS_TYPE[analysesCardConfig.getCardInfoByID(modelID)!.pos] ?? ''],
        ['镶嵌宝石：', takesGems ? '可镶嵌宝石' : '不可镶嵌宝石'],
      ],
      battle: tryOn(model),
      sources: equipSources(model),
    };
  }
}
register('CollectEquipItem', CollectEquipItem);
