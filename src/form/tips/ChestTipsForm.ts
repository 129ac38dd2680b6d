/*
 * Shows what one entry of a gift contains, in a tip panel that fits its kind. The entry is turned
 * into the record which that panel expects, since a gift's configuration describes its contents by
 * hex IDs, models and counts. An entry that is not gift content shows no panel.
 */
import type { GiftContent } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { cardRecordOfModel, currencyRecord, type ItemRecord, propRecord } from '../../data/items';
import { DATA_TYPE, GIFT_CONTENT_TYPE, NullEquip } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { ItemTipsForm } from './item/ItemTipsForm';

/** The tip about one item in a gift or chest. It is a separate screen because it lies over the tip about the gift. */
export class ChestTipsForm extends ItemTipsForm {
  static override prefabPath = FormPath.CHEST_TIPS_FROM;

  override async initForm(entry: ItemRecord): Promise<void> {
    if (entry.dataType === DATA_TYPE.GIFT) await this.showContent(entry as GiftContent);
  }

  private showContent(content: GiftContent): Promise<void> {
    const tips = this.tips;
    // Each kind has its own ID field, so the type must be checked before one is read. A kind
    // without a case would end here with no panel.
    switch (content.giftContentType) {
      case GIFT_CONTENT_TYPE.CURRENCY:
        return tips.showRoleBaseDataTips(currencyRecord(content.baseId, content.value));
      case GIFT_CONTENT_TYPE.CARD: {
        const card = cardRecordOfModel(content.modelID, content.star);
        // The gift's own attributes come after the spread, so they replace those of the model's
        // record.
        return tips.showCardTips({ ...card, randAttr1: content.randAttrId, randAttr2: content.randAttrLevel });
      }
      case GIFT_CONTENT_TYPE.EQUIP:
        return tips.showEquipTips({
          ...NullEquip,
          dataType: DATA_TYPE.EQUIP,
          itemId: MathUtil.hex2int(content.equipID),
        });
      case GIFT_CONTENT_TYPE.PROP:
        return tips.showPropTips(propRecord(content.propID, content.propCount));
    }
  }
}
register('ChestTipsForm', ChestTipsForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHEST_TIPS_FROM]: ChestTipsForm;
  }
}
