import { NO_WINDOW, openGroupWindow } from '../../data/activityEntries';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { EntryList } from './EntryList';

/** The awards of an activity that can run without being switched on by the server. */
export class ActivityAwardForm extends EntryList {
  static override prefabPath = FormPath.ACTIVITY_AWARD_FORM;

  override initForm(activityId: number, activityIndex = 0): Promise<void> {
    return this.showActivity(activityId, activityIndex, openGroupWindow(activityId) ?? NO_WINDOW);
  }
}
register('ActivityAwardForm', ActivityAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ACTIVITY_AWARD_FORM]: ActivityAwardForm;
  }
}
