/*
 * Shows the milestones of one award type in two columns. The type passed on opening picks both the
 * title and the milestones, and the inherited list draws them with `CollectAwardListItem`.
 */
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { milestonesOf } from '../base/rows/MilestoneRow';
import { MilestoneList } from '../base/screens/MilestoneList';
import { CollectAwardListItem } from './CollectAwardListItem';

/**
 * A type without an entry here gets an empty title.
 */
const TITLES: Partial<Record<AWARD_TYPE, string>> = {
  [AWARD_TYPE.TOTAL_COLLECT]: '冒险收集',
  [AWARD_TYPE.CARD_COLLECT]: '卡片收集',
  [AWARD_TYPE.ENEMY_COLLECT]: '老鼠收集',
  [AWARD_TYPE.EQUIP_COLLECT]: '装备收集',
  [AWARD_TYPE.GEM_COLLECT]: '宝石收集',
  [AWARD_TYPE.STORY_COLLECT]: '故事收集',
  [AWARD_TYPE.ATTR_COLLECT]: '天赋收集',
};

/** The awards for collecting many things of one kind. */
export class CollectAwardForm extends MilestoneList {
  static override prefabPath = FormPath.COLLECT_AWARD_FORM;
  protected rowType = CollectAwardListItem;
  protected override columns = 2;

  override initForm(awardType: AWARD_TYPE): void {
    this.showMilestones(TITLES[awardType] ?? '', milestonesOf(awardType));
  }
}
register('CollectAwardForm', CollectAwardForm);

/**
 * Ties the path to this class for the type checker; it does nothing at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.COLLECT_AWARD_FORM]: CollectAwardForm;
  }
}
