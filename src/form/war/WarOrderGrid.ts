/*
 * Fills one row of the war order list. `updateItem` sets what is fixed for a tier, the goal and
 * the items, and calls `refreshItem` for the lock, the seals and the dots. These depend only on
 * the player's record, so they can be renewed without filling the items again.
 */
import { ScrollListItem } from '../../components/list';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { WarOrderAwardInfo } from '../../config/records/activity';
import { activityServerData } from '../../data/activityServerData';
import { awardRecords } from '../../data/items';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../define';
import { type Label, type Node, register } from '../../engine';
import { fillItems } from '../base/PropGrid';

/** One tier: its goal, the award for everybody, and the award for players who have paid. */
export class WarOrderGrid extends ScrollListItem<WarOrderAwardInfo> {
  descLabel!: Label;
  freeGridNode!: Node;
  awardGridNode!: Node;
  lockNode!: Node;
  freeReceivedNode!: Node;
  awardReceivedNode!: Node;
  freeDotNode!: Node;
  awardDotNode!: Node;

  override updateItem(tier: WarOrderAwardInfo, index: number): unknown {
    super.updateItem(tier, index);
    this.descLabel.text = analysesActivityConfig.dealWarOrderAwardDesc(tier.awardDesc, tier.verifyAwardValues);
    // Runs before the items are filled, so that the row's status does not wait for them.
    this.refreshItem(tier);
    return Promise.all([
      fillItems(this.freeGridNode, awardRecords(tier.arrFreeAwardPropInfoList)),
      fillItems(this.awardGridNode, awardRecords(tier.arrAwardPropInfoList)),
    ]);
  }

  override refreshItem(tier: WarOrderAwardInfo): void {
    // `WarOrderForm` has added the `uniqueId` to the tier. A tier without a record counts as
    // locked, not ready and not received.
    const record = activityServerData.getWarOrderAwardData(tier.uniqueId ?? 0, tier.awardIndex);
    const isReady =
      record !== undefined && analysesActivityConfig.checkWarOrderAwardStatus(record, tier) === STATUS.RECEIVE_AWARD;
    const isUnlocked = record !== undefined && analysesActivityConfig.isStepBought(record, tier);
    this.lockNode.active = !isUnlocked;
    this.freeReceivedNode.active = record?.freeAwardStatus === STATUS.RECEIVED;
    this.awardReceivedNode.active = record?.awardStatus === STATUS.RECEIVED;
    // Both dots read the seals set just above, so the order matters. For a ready tier whose free
    // award is taken and whose paid one is not bought, the row shows the lock and the free seal
    // but no dot. Once it is bought, the lock goes and the paid dot appears.
    this.freeDotNode.active = isReady && !this.freeReceivedNode.active;
    this.awardDotNode.active = isReady && isUnlocked && !this.awardReceivedNode.active;
  }
}
register('WarOrderGrid', WarOrderGrid);
