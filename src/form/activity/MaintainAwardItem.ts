/*
 * Fetches the maintenance records, lists them as rows and offers one button that claims the
 * compensations. `bindComponent` has to finish before `updateMaintainAwardData` runs, because it
 * creates the list that the update fills. The records of the last successful fetch are kept, and
 * `draw` derives the button and the state of the rows from them.
 */
import { BinderForm, binder, follow, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { onClaim } from '../../dialog/claim';
import { fetchFor } from '../../dialog/fetchFor';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { MaintainAwardData } from '../../protocols/records';
import { compensatedUntil, MaintainAwardListItem } from './MaintainAwardListItem';

/** Players who have never been compensated can only claim compensations of the last two weeks. */
const RECENT_DAYS = 14;

/** The hub's panel with the compensations for times when the servers were down for maintenance. */
export class MaintainAwardItem extends BinderForm {
  maintainDescLabel!: Label;
  receiveActivityAwardBtn!: Button;
  awardScrollViewNode!: Node;
  awardScrollList!: ScrollList<MaintainAwardData>;
  private records: MaintainAwardData[] = [];

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onClaim(this.receiveActivityAwardBtn, () => logicClient.ApiRequestGetMaintainAwardData(), { lost: null });
    this.awardScrollList = await setUpList(this.awardScrollViewNode, MaintainAwardListItem, { itemSpaceY: 4 });
  }

  async updateMaintainAwardData(): Promise<void> {
    const records = await fetchFor(this, () => logicClient.ApiGetMaintainAwardDataList());
    // Without a result, the old records, rows and text stay as they are.
    if (!records) return;
    this.records = records;
    this.awardScrollList.updateListData(records);
    this.maintainDescLabel.text = records.length ? '' : '当前暂无补偿';
    await follow(this, this.draw);
  }

  private draw(): void {
    // Before the first compensation the value is 0, so `||` moves on to the limit from
    // RECENT_DAYS. The comparison below is strict: with a limit of 500, a record at 500 is settled
    // and one at 501 shows the button.
    const from = compensatedUntil() || TimeUtil.systemZeroTime(-RECENT_DAYS, systemTimeMgr.systemTime);
    const isAnyPending = this.records.some(({ maintainCompleteTime }) => maintainCompleteTime > from);
    setShown(isAnyPending, this.receiveActivityAwardBtn);
    // The rows read `compensatedUntil()` themselves, so they turn to 'done' only when they are
    // refreshed.
    this.awardScrollList.refreshItemData();
  }
}
register('MaintainAwardItem', MaintainAwardItem);
