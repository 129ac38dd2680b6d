/*
 * Lists an activity's exchanges by giving `EntryList` another row type and a grid.
 */
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { EntryList } from './EntryList';
import { PassExchangeListItem } from './PassExchangeListItem';

/** The exchanges of an activity, in two columns. */
export class ActivityExchangeForm extends EntryList {
  static override prefabPath = FormPath.ACTIVITY_EXCHANGE_FORM;

  /**
   * The rows and the grid are the whole difference from the base class in how entries are shown.
   */
  protected override rowType = PassExchangeListItem;
  protected override grid = { colCount: 2, itemSpaceX: 4, itemSpaceY: 4 };

  /**
   * Unlike in the award form, the index has no default and no time window is passed on.
   */
  override initForm(activityId: number, activityIndex: number): Promise<void> {
    return this.showActivity(activityId, activityIndex);
  }
}
register('ActivityExchangeForm', ActivityExchangeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ACTIVITY_EXCHANGE_FORM]: ActivityExchangeForm;
  }
}
