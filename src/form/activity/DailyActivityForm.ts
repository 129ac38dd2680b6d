/*
 * Passes the activity id and index that it is opened with to `showActivity` of the base class,
 * which looks up the activity and fills the list.
 */
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { EntryList } from './EntryList';

/** The daily awards of a game mode or an event. */
export class DailyActivityForm extends EntryList {
  static override prefabPath = FormPath.DAILY_ACTIVITY_FORM;

  /**
   * The title from the prefab stays, whichever activity is listed.
   */
  protected override isNamedByActivity = false;

  override initForm(activityId: number, activityIndex: number): Promise<void> {
    return this.showActivity(activityId, activityIndex);
  }
}
register('DailyActivityForm', DailyActivityForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DAILY_ACTIVITY_FORM]: DailyActivityForm;
  }
}
