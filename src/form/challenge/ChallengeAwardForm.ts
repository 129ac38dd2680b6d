/*
 * Shows the prizes for stages passed in the challenge as a list of milestones. The base class does
 * the listing; `initForm` hands it a title and the milestones of one award type, and `rowType`
 * names the row class.
 */
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { milestonesOf } from '../base/rows/MilestoneRow';
import { MilestoneList } from '../base/screens/MilestoneList';
import { ChallengeAwardListItem } from './ChallengeAwardListItem';

export class ChallengeAwardForm extends MilestoneList {
  static override prefabPath = FormPath.CHALLENGE_AWARD_FORM;
  protected rowType = ChallengeAwardListItem;

  override initForm(): void {
    this.showMilestones('无尽通关奖励', milestonesOf(AWARD_TYPE.PASS_CHALLENGE));
  }
}
register('ChallengeAwardForm', ChallengeAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHALLENGE_AWARD_FORM]: ChallengeAwardForm;
  }
}
