// Spare: `OpenGroupRankForm` shows these rankings.

import { BinderForm, binder, onTap } from '../../components/base';
import { type ScrollList, type ScrollListItem, setUpList } from '../../components/list';
import type { ActivityAwardInfo, ActivityInfo } from '../../config/records/activity';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { dateText, TimeUtil } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_RANK_TYPE } from '../../define';
import { COMPOSE_TYPE, FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { type Button, type ComponentClass, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { OpenGroupActivityData, RankData } from '../../protocols/records';
import { OpenRankAwardGrid } from './OpenRankAwardGrid';
import { TransferRankListItem } from './TransferRankListItem';

/**
 * How many places are requested. A player below them is missing from the answer and so counts as
 * unranked.
 */
const PLACES = 100;

/** A ranking of the players who have improved the most cards, with its awards. */
export abstract class CardRankPanel extends BinderForm {
  activityTimeLabel!: Label;
  ownRankLabel!: Label;
  goBtn!: Button;
  awardScrollViewNode!: Node;
  rankScrollViewNode!: Node;
  awardScrollList!: ScrollList<ActivityAwardInfo>;
  rankScrollList!: ScrollList<RankData>;

  /** The type of the ranking's rows. Another type has to be set before `bindComponent`. */
  rankRowType: ComponentClass<ScrollListItem<RankData>> = TransferRankListItem;
  /**
   * The ranking to request. It is the one thing that a subclass has to supply.
   */
  protected abstract rankType: ACTIVITY_RANK_TYPE;

  /**
   * Has to finish before `updateActivityData`, which fills both lists. The binder runs first,
   * since the button and the list nodes used below are fields that it sets.
   */
  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.goBtn, () => {
      // Closes the surrounding form before the compose screen opens, so that it doesn't stay open
      // behind it.
      formMgr.closeFormPath(FormPath.OPEN_GROUP_FORM);
      return formMgr.openFormPath(FormPath.COMPOSE_FORM, COMPOSE_TYPE.COMPOSE);
    });
    this.awardScrollList = await setUpList(this.awardScrollViewNode, OpenRankAwardGrid, { itemSpaceY: 10 });
    this.rankScrollList = await setUpList(this.rankScrollViewNode, this.rankRowType, { itemSpaceY: 10 });
  }

  /**
   * Shows the awards at once and the ranking when it arrives. The same period serves for the label
   * and for the request.
   */
  async updateActivityData(record: OpenGroupActivityData, info: ActivityInfo): Promise<void> {
    const now = systemTimeMgr.systemTime;
    const hasGroup = accountServerData.getCurrentGroup() !== undefined;
    // With a group the period is that of the group's activity. Without one it is the current month
    // by the system time, and the time label is left as it is.
    const { beginTime, endTime } = hasGroup
      ? accountServerData.getOpenGroupWindow(record)
      : { beginTime: TimeUtil.getMonthFirstTime(now), endTime: TimeUtil.getMonthEndTime(now) };
    if (hasGroup) this.activityTimeLabel.text = `时间:${dateText(beginTime)}-${dateText(endTime)}`;
    // The list gets a copy of the array, so adding, removing or sorting there can't change the
    // configuration.
    this.awardScrollList.updateListData([...info.arrActivityAwardInfoList]);
    const ranks = await fetchFor(this, () =>
      logicClient.ApiGetActivityRankDataListByType(this.rankType, beginTime, endTime, PLACES),
    );
    // Without an answer the old ranking and the player's own place stay as they are.
    if (!ranks) return;
    // The player's own place is looked up in the answer itself. A `rankIndex` of 3 is shown as
    // "第3名", without any offset.
    const own = ranks.find(({ uin }) => uin === roleServerData.getCurrentUin());
    this.ownRankLabel.text = own ? `第${own.rankIndex}名` : '未进排名';
    this.rankScrollList.updateListData(ranks);
  }
}

/**
 * The ranking by daily upgrades. Layout, period and awards work as in the base class.
 */
export class UpgradeCardItem extends CardRankPanel {
  protected rankType = ACTIVITY_RANK_TYPE.OPEN_DAILY_UPGRADE_RANK;
}
register('UpgradeCardItem', UpgradeCardItem);

/**
 * The same panel for the transfer ranking.
 */
export class TransferCardItem extends CardRankPanel {
  protected rankType = ACTIVITY_RANK_TYPE.OPEN_TRANSFER_RANK;
}
register('TransferCardItem', TransferCardItem);
