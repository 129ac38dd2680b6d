import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { MilestoneList } from '../base/screens/MilestoneList';
import { MagicAwardListItem } from './MagicAwardListItem';
import { towerMilestones } from './tower';

/** The awards for reaching certain floors of the tower. Each can be taken once. */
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
