import { FormPath } from '../../define/constant';
import { register } from '../../engine';
import { MilestoneList } from '../base/screens/MilestoneList';
import { MagicAwardListItem } from './MagicAwardListItem';
import { towerMilestones } from './tower';

/** What reaching certain floors brings, once each. */
export class MagicAwardForm extends MilestoneList {
  protected rowType = MagicAwardListItem;

  override initForm(): void {
    this.showMilestones('魔塔通关奖励', towerMilestones());
  }
}
register('MagicAwardForm', MagicAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MAGIC_AWARD_FORM]: MagicAwardForm;
  }
}
