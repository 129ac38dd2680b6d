/*
 * Lists the awards of a ranking through `EntryList`, under a title that the caller may choose.
 */
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { EntryList } from './EntryList';

/** The awards for each place of a ranking. */
export class ActivityRankAwardForm extends EntryList {
  static override prefabPath = FormPath.ACTIVITY_RANK_AWARD_FORM;

  override initForm(activityId: number, activityIndex: number, title = '排行奖励'): Promise<void> {
    // Set at each opening, because a title from an earlier call could otherwise remain. Without
    // one the default is written.
    this.formTitleLabel.text = title;
    return this.showActivity(activityId, activityIndex);
  }
}
register('ActivityRankAwardForm', ActivityRankAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ACTIVITY_RANK_AWARD_FORM]: ActivityRankAwardForm;
  }
}
