/*
 * Fills the shop's tab with the month card tiers and keeps them up to date. When the data changes,
 * the grids redraw their status and the dot on the daily awards button is worked out again. The
 * button opens the form where those awards are claimed.
 */
import { BinderForm, fillSlots, follow, onTap, setDotted } from '../../components/base';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { formMgr } from '../../core/formMgr';
import { ACTIVITY_ID, AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { milestonesOf } from '../base/rows/MilestoneRow';
import { MonthCardGrid } from './MonthCardGrid';
import { dailyState } from './monthCards';

/** The shop's tab of month cards. */
export class MonthCardItem extends BinderForm {
  monthCardGridNode!: Node;
  dailyAwardBtn!: Button;
  arrMouseCardGridList: MonthCardGrid[] = [];

  override onEnable(): void {
    onTap(this.dailyAwardBtn, () => formMgr.openFormPath(FormPath.DAILY_MONTH_AWARD_FORM));
  }

  async initMouthCard(): Promise<void> {
    const activity = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.MONTH_CARD_RMB, 1);
    // Without the activity the tab stays empty instead of failing.
    const tiers = activity?.arrActivityAwardInfoList ?? [];
    this.arrMouseCardGridList = await fillSlots(this.monthCardGridNode, MonthCardGrid, tiers);
    // Comes after the slots are filled, since the update walks through the stored grids. The
    // method is passed unbound, so follow must call it with this component as `this`.
    await follow(this, this.notifyUpdateActivityAwardData);
  }

  notifyUpdateActivityAwardData(): void {
    for (const grid of this.arrMouseCardGridList) grid.updateItemAwardStatus();
    this.checkMonthDailyRedDot();
  }

  checkMonthDailyRedDot(): void {
    // A single daily award that is ready to claim is enough for the dot. The state is judged by
    // the same dailyState that the rows of the award form use.
    const isWaiting = milestonesOf(AWARD_TYPE.MONTH_CARD).some((step) => dailyState(step) === 'ready');
    setDotted(isWaiting, this.dailyAwardBtn);
  }
}
register('MonthCardItem', MonthCardItem);
