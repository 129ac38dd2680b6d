import { formMgr } from '../../core/formMgr';
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { milestonesOf } from '../base/rows/MilestoneRow';
import { MilestoneList } from '../base/screens/MilestoneList';
import { HotLoveAwardListItem } from './HotLoveAwardListItem';
import { isMarried } from './love';

/** The prizes for the "hot love" points that a couple has earned this week. */
export class HotLoveAwardForm extends MilestoneList {
  static override prefabPath = FormPath.HOT_LOVE_AWARD_FROM;
  override onlyWhile = isMarried;
  protected rowType = HotLoveAwardListItem;

  override initForm(): void {
    this.showMilestones('每周热恋值奖励', milestonesOf(AWARD_TYPE.HOT_LOVE_POINT));
  }

  /** Spare: the ranking has a button of its own for its prizes. */
  onClickAward(): Promise<unknown> {
    return formMgr.openFormPath(FormPath.RANK_AWARD_DATA_FORM);
  }
}
register('HotLoveAwardForm', HotLoveAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HOT_LOVE_AWARD_FROM]: HotLoveAwardForm;
  }
}
