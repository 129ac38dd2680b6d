/*
 * Finds the running activity for consecutive daily recharges, looks up its table record by unique
 * id and hands both to `showEntries` of the base class, which fills the note, the period and the
 * rows.
 */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { spanText } from '../../core/timeUtil';
import { runningActivity } from '../../data/activityEntries';
import { ACTIVITY_ID } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { EntryList } from './EntryList';

/** All awards for recharging on several days in a row. */
export class ContinueRechargeForm extends EntryList {
  static override prefabPath = FormPath.CONTINUE_RECHARGE_FORM;

  /**
   * Keeps the title from the prefab; with true, `showEntries` would replace it with the activity's
   * own title.
   */
  protected override isNamedByActivity = false;

  override initForm(): Promise<void> {
    const running = runningActivity(ACTIVITY_ID.CONTINUOUS_DAILY_RECHARGE);
    // While no such activity runs, this stays undefined, and `showEntries` gets an empty period
    // and lists no rows.
    const info = running && analysesActivityConfig.getActivityInfoById(running.uniqueId);
    return this.showEntries(info, running, info ? spanText(running, '~') : '');
  }
}
register('ContinueRechargeForm', ContinueRechargeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CONTINUE_RECHARGE_FORM]: ContinueRechargeForm;
  }
}
