import { BinderForm, binder, newestRequest, onTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { TimeUtil } from '../../core/timeUtil';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { MaintainAwardData } from '../../protocols/records';
import { claiming } from '../tips/claim';
import { request } from '../tips/request';
import { compensatedUntil, MaintainAwardListItem } from './MaintainAwardListItem';

/** Whoever has never been compensated is offered only what is this recent. */
const RECENT_DAYS = 14;

/** The hub's panel with the compensations for maintenances. */
export class MaintainAwardItem extends BinderForm {
  maintainDescLabel: Label | null = null;
  receiveActivityAwardBtn: Button | null = null;
  awardScrollViewNode: Node | null = null;
  awardScrollList: ScrollList<MaintainAwardData> | null = null;
  private records: MaintainAwardData[] = [];

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.receiveActivityAwardBtn, () => this.onReceiveActivityAward());
    this.awardScrollList = await setUpList(this.awardScrollViewNode, MaintainAwardListItem, { itemSpaceY: 4 });
  }

  async updateMaintainAwardData(): Promise<void> {
    const isNewest = newestRequest(this);
    const records = await logicClient.ApiGetMaintainAwardDataList();
    if (!isNewest()) return;
    this.records = records;
    this.awardScrollList!.updateListData(records);
    this.maintainDescLabel!.text = records.length ? '' : '当前暂无补偿';
    this.offerThoseAfter(compensatedUntil() || TimeUtil.systemZeroTime(-RECENT_DAYS));
  }

  /** The counter tells what was taken, also when the reply is lost. */
  async onReceiveActivityAward(): Promise<void> {
    await request(this.receiveActivityAwardBtn, () => logicClient.ApiRequestGetMaintainAwardData(), claiming());
    if (!this.isValid) return;
    this.awardScrollList!.refreshItemData();
    this.offerThoseAfter(compensatedUntil());
  }

  private offerThoseAfter(time: number): void {
    this.receiveActivityAwardBtn!.node.active = this.records.some((record) => record.maintainCompleteTime > time);
  }
}
register('MaintainAwardItem', MaintainAwardItem);
