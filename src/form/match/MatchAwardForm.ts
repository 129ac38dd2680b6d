/*
 * Lists the milestones for arena points under their own title. The list itself comes from
 * MilestoneList; this class supplies the kind of row and the milestones to show.
 */
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { milestonesOf } from '../base/rows/MilestoneRow';
import { MilestoneList } from '../base/screens/MilestoneList';
import { MatchAwardListItem } from './MatchAwardListItem';

/** The awards for arena points. Each can be taken once. */
export class MatchAwardForm extends MilestoneList {
  static override prefabPath = FormPath.MATCH_AWARD_FORM;
  /**
   * The row class brings the player's points, so it has to suit the award type requested in
   * initForm.
   */
  protected rowType = MatchAwardListItem;

  override initForm(): void {
    this.showMilestones('竞技积分奖励', milestonesOf(AWARD_TYPE.PVP_POINT));
  }
}
register('MatchAwardForm', MatchAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MATCH_AWARD_FORM]: MatchAwardForm;
  }
}
