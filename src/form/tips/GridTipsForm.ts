import { cardRecordOfModel, type ItemRecord } from '../../data/items';
import { DATA_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { ItemTipsForm } from './item/ItemTipsForm';

/** The tip that a tapped cell opens. It tells the same about an item as the bag does, but has no buttons. */
export class GridTipsForm extends ItemTipsForm {
  static override prefabPath = FormPath.GRID_TIPS_FORM;
  override currencyBar = 'barred' as const;

  override initForm(item: ItemRecord): Promise<void> {
    const { dataType, propsId, propsCount, modelID = '' } = item;
    if (dataType === DATA_TYPE.HAPPY) return this.tips.showPropTips({ dataType: DATA_TYPE.PROP, propsId, propsCount });
    return this.tips.showItemTips(dataType === DATA_TYPE.MODEL ? cardRecordOfModel(modelID) : item);
  }
}
register('GridTipsForm', GridTipsForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GRID_TIPS_FORM]: GridTipsForm;
  }
}
