/*
 * Draws one award with its goal, its items and its state. `updateItem` runs when the cell gets an
 * entry and also fills the items. `refreshItem` reads just `receiveStatus`, so a changed state can
 * be shown without filling the items again.
 */
import { setDotted, setPicture } from '../../components/base';
import { picture } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { describeEntry } from '../../data/activityEntries';
import { awardRecords } from '../../data/items';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../define';
import { type Label, type Node, register, Sprite } from '../../engine';
import { fillItems } from '../base/PropGrid';

/** An award of the recall event. The panel around it fills in `receiveStatus` and has the button that claims it. */
export class RecallAwardGrid extends ScrollListItem<ActivityAwardInfo> {
  descLabel!: Label;
  awardGridNode!: Node;
  receivedNode!: Node;

  override updateItem(entry: ActivityAwardInfo, index: number): Promise<unknown> {
    super.updateItem(entry, index);
    this.descLabel.text = describeEntry(entry);
    this.refreshItem(entry);
    return fillItems(this.awardGridNode, awardRecords(entry.arrAwardPropInfoList));
  }

  override refreshItem({ receiveStatus }: ActivityAwardInfo): void {
    // An award that can be claimed gets the highlighted row and a dot, a claimed one shows
    // `receivedNode`, and one not yet reached shows neither.
    const isReady = receiveStatus === STATUS.RECEIVE_AWARD;
    this.receivedNode.active = receiveStatus === STATUS.RECEIVED;
    void setPicture(this.node.getComponent(Sprite), picture(isReady ? 'row_ready' : 'section'));
    setDotted(isReady, this);
  }
}
register('RecallAwardGrid', RecallAwardGrid);
