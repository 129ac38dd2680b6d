import { BaseForm, listen } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { AWARD_TYPE } from '../../define';
import { FORM_TYPE, FormPath, SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import { type Milestone, milestonesOf } from '../base/rows/MilestoneRow';
import { DailyMonthAwardListItem } from './DailyMonthAwardListItem';

/** What each running card gives once a day. */
export class DailyMonthAwardForm extends BaseForm {
  static override prefabPath = FormPath.DAILY_MONTH_AWARD_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeBtn: Button | null = null;
  awardScrollViewNode: Node | null = null;
  awardScrollList: ScrollList<Milestone> | null = null;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.awardScrollList = await setUpList(this.awardScrollViewNode, DailyMonthAwardListItem, { itemSpaceY: 4 });
  }

  override initForm(): void {
    this.awardScrollList!.updateListData(milestonesOf(AWARD_TYPE.MONTH_CARD));
  }

  override onEnable(): void {
    const redraw = () => this.awardScrollList!.refreshItemData();
    listen(this, { [NOTIFY.NOTIFY_UPDATE_AWARD_STATUS]: redraw, [NOTIFY.NOTIFY_UPDATE_PROP_DATA]: redraw });
  }
}
register('DailyMonthAwardForm', DailyMonthAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DAILY_MONTH_AWARD_FORM]: DailyMonthAwardForm;
  }
}
