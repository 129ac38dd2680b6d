/*
 * Lists the milestones of the total recharge, one RechargeAwardListItem for each row. The base
 * class does the showing; this class supplies the row type, the title and the milestones. VipForm
 * opens it from its award button.
 */
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { milestonesOf } from '../base/rows/MilestoneRow';
import { MilestoneList } from '../base/screens/MilestoneList';
import { RechargeAwardListItem } from './RechargeAwardListItem';

/** Awards for all the ingots that the player has ever bought. */
export class TotalRechargeAwardForm extends MilestoneList {
  static override prefabPath = FormPath.TOTAL_RECHARGE_AWARD_FORM;
  protected rowType = RechargeAwardListItem;

  override initForm(): void {
    // The award type has to be the one that VipForm checks for its dot, or the dot would announce
    // awards that are not listed here.
    this.showMilestones('累充奖励', milestonesOf(AWARD_TYPE.TOTAL_RECHARGE));
  }
}
register('TotalRechargeAwardForm', TotalRechargeAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TOTAL_RECHARGE_AWARD_FORM]: TotalRechargeAwardForm;
  }
}
