import { DATA_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import { register } from '../../engine';
import { cardRecordOfModel, type ItemRecord } from '../base/items';
import { ItemTipsForm } from './ItemTipsForm';

/** What a tapped cell opens: all about its item, without the bag's buttons. */
export class GridTipsForm extends ItemTipsForm {
  static override prefabPath = FormPath.GRID_TIPS_FORM;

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
