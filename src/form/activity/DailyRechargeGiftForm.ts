/*
 * Lists the entries of the activity with the given id and index through `showActivity` of the base
 * class, under a title that the caller may choose.
 */
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { EntryList } from './EntryList';

/** The packs that a game mode or an event sells each day. */
export class DailyRechargeGiftForm extends EntryList {
  static override prefabPath = FormPath.DAILY_RECHARGE_GIFT_FORM;
  override currencyBar = 'wanted' as const;

  override initForm(activityId: number, activityIndex: number, title = '每日直购'): Promise<void> {
    // Must come before `showActivity`: if the activity isn't on, this title stays and is also
    // copied into the note. If it is on, the activity's own title replaces it.
    this.formTitleLabel.text = title;
    return this.showActivity(activityId, activityIndex);
  }
}
register('DailyRechargeGiftForm', DailyRechargeGiftForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DAILY_RECHARGE_GIFT_FORM]: DailyRechargeGiftForm;
  }
}
