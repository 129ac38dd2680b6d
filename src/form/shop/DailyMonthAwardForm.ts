/*
 * Shows a popup with a scroll list of daily awards, one row for each milestone of the month card
 * type. The list is built while the form loads and gets its data when the form opens, so loadForm
 * has to finish before initForm runs. After that, changes only refresh the rows that are there.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { type Milestone, milestonesOf } from '../base/rows/MilestoneRow';
import { DailyMonthAwardListItem } from './DailyMonthAwardListItem';

/** Lists the awards that a month card gives once a day while it runs. */
export class DailyMonthAwardForm extends BaseForm {
  static override prefabPath = FormPath.DAILY_MONTH_AWARD_FORM;

  closeBtn!: Button;
  awardScrollViewNode!: Node;
  awardScrollList!: ScrollList<Milestone>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.awardScrollList = await setUpList(this.awardScrollViewNode, DailyMonthAwardListItem, { itemSpaceY: 4 });
  }

  override initForm(): Promise<void> {
    this.awardScrollList.updateListData(milestonesOf(AWARD_TYPE.MONTH_CARD));
    // The milestones stay the same while the form is open; only their state changes, so a refresh
    // is enough and the list isn't filled again.
    return follow(this, () => this.awardScrollList.refreshItemData());
  }
}
register('DailyMonthAwardForm', DailyMonthAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DAILY_MONTH_AWARD_FORM]: DailyMonthAwardForm;
  }
}
