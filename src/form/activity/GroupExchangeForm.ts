/*
 * Runs a shop whose offers come from the group exchange activity that applies to the player's
 * logic group. `loadForm` prepares the icon and the list once. `initForm` then has
 * `updateActivityData` fill the title, the period, the reset note and the rows, and after that
 * keeps the held amount and the rows current through `notifyUpdatePropData`.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { spanText } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { heldCount, propRecord } from '../../data/items';
import { ACTIVITY_ID, ACTIVITY_RESET_TYPE, GAME_PROP_ID } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { showItem } from '../base/PropGrid';
import { GroupExchangeListItem } from './GroupExchangeListItem';
import { OFFER_GRID } from './offerLooks';

/**
 * A reset type that isn't listed here leaves the reset footnote empty.
 */
const RESETS: Record<number, string> = {
  [ACTIVITY_RESET_TYPE.DAILY]: '每日重置',
  [ACTIVITY_RESET_TYPE.WEEKLY]: '每周重置',
  [ACTIVITY_RESET_TYPE.MONTH]: '每月重置',
  [ACTIVITY_RESET_TYPE.QUARTER]: '每季重置',
};

/** The shop where players pay with the server group's own prop. */
export class GroupExchangeForm extends BaseForm {
  static override prefabPath = FormPath.GROUP_EXCHANGE_FORM;
  override isOfTheDay = true;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  formTitleLabel!: Label;
  propNode!: Node;
  propCountLabel!: Label;
  activityTimeLabel!: Label;
  resetLabel!: Label;
  activityScrollViewNode!: Node;
  activityScrollList!: ScrollList<ActivityAwardInfo>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    // The icon is drawn once with a count of 0; the real amount is written to `propCountLabel` by
    // `notifyUpdatePropData`.
    showItem(this.propNode, propRecord(GAME_PROP_ID.GROUP_PROP, 0));
    this.activityScrollList = await setUpList(this.activityScrollViewNode, GroupExchangeListItem, OFFER_GRID);
  }

  override initForm(): Promise<void> {
    // Fills the list first, so that the refresh that follows works on the rows of this activity.
    this.updateActivityData();
    return follow(this, this.notifyUpdatePropData);
  }

  updateActivityData(): void {
    // Accepts activities of group 0 as well as those of the player's own group, and the first
    // match wins. For a player in group 7, activities of the groups 3, 0 and 7 in this order give
    // the one of group 0.
    const activity = activityServerData
      .getGameActivityDataByActivityId(ACTIVITY_ID.GROUP_PROP_EXCHANGE)
      .find(({ logicGroupId }) => [0, accountServerData.getCurrentLogicGroupId()].includes(logicGroupId));
    const info = activity && analysesActivityConfig.getActivityInfoById(activity.uniqueId);
    // The period shown never starts in the future: with a begin of 500 and a current time of 300
    // it starts at 300. The change is made on a copy, so the activity held in the server data
    // keeps its begin time.
    const span = activity && { ...activity, beginTime: Math.min(activity.beginTime, systemTimeMgr.systemTime) };
    this.formTitleLabel.text = activity?.activityName ?? '';
    this.activityTimeLabel.text = span ? spanText(span) : '活动已下架活不存在的活动';
    this.resetLabel.text = RESETS[info?.activityResetType ?? 0] ?? '';
    // Without an activity or its table record, the list is emptied and doesn't keep older rows.
    this.activityScrollList.replaceListData(info?.arrActivityAwardInfoList ?? []);
  }

  notifyUpdatePropData(): void {
    // A purchase changes the held amount, so the number and the rows are updated together.
    this.propCountLabel.text = heldCount(GAME_PROP_ID.GROUP_PROP);
    this.activityScrollList.refreshItemData();
  }
}
register('GroupExchangeForm', GroupExchangeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GROUP_EXCHANGE_FORM]: GroupExchangeForm;
  }
}
