/*
 * Shows how many players were called back, what they have recharged, and the awards for both. The
 * totals come from the stored invitee list, which `RecallForm` waits for before it calls
 * `updateAwardData`.
 */
import { fillSlots, follow } from '../../components/base';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { RECALL } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { RecallAwardGrid } from './RecallAwardGrid';
import { RecallPanel } from './RecallPanel';
import { entriesOf, switchOf } from './recall';

/** The awards for calling other players back: for their number, and for what they recharge. */
export class RecallAwardItem extends RecallPanel {
  uinLabel!: Label;
  inviteCountLabel!: Label;
  rechargeLabel!: Label;
  inviteGridNode!: Node;
  rechargeGridNode!: Node;

  async updateAwardData(): Promise<void> {
    const invitees = activityServerData.getRecallRoleDataList();
    // Starts from 0, so an empty list gives a total of 0 and not an error.
    const recharged = invitees.reduce((sum, { rechargeMoney }) => sum + rechargeMoney, 0);
    this.uinLabel.text = `我的游戏ID:${roleServerData.getCurrentUin()}`;
    this.inviteCountLabel.text = `已累计邀请:${invitees.length}人`;
    this.rechargeLabel.text = `被邀请人已累计充值:${recharged}元宝`;
    const [recharges, invites] = [entriesOf(RECALL.INVITEE_RECHARGE), entriesOf(RECALL.INVITES)];
    // Both groups are offered together, since the panel has one claim button for the two columns.
    // When `offer` returns false, the slots are not filled.
    if (!this.offer([...recharges, ...invites], switchOf(RECALL.INVITES))) return;
    await Promise.all([
      fillSlots(this.rechargeGridNode, RecallAwardGrid, recharges),
      fillSlots(this.inviteGridNode, RecallAwardGrid, invites),
    ]);
    // Comes after the slots are filled, so that drawing finds the cells in place.
    await follow(this, this.draw);
  }
}
register('RecallAwardItem', RecallAwardItem);
