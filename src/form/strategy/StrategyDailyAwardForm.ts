/*
 * Shows the vote entry of the daily activity in the list inherited from `EntryList`. The class
 * adds only its path and the choice of the entry; loading and rows are the base's work.
 */
import { ACTIVITY_ID } from '../../define';
import { ACTIVITY_INDEX, FormPath } from '../../define/client';
import { register } from '../../engine';
import { EntryList } from '../activity/EntryList';

/** The awards for today's votes. */
export class StrategyDailyAwardForm extends EntryList {
  static override prefabPath = FormPath.STRATEGY_DAILY_AWARD_FORM;

  override initForm(): Promise<void> {
    return this.showActivity(ACTIVITY_ID.DAILY, ACTIVITY_INDEX.DAILY.VOTE);
  }
}
register('StrategyDailyAwardForm', StrategyDailyAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.STRATEGY_DAILY_AWARD_FORM]: StrategyDailyAwardForm;
  }
}
