import { BinderForm, binder, onTap } from '../../components/base';
import type { ActivityWindow } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../define';
import type { Button } from '../../engine';
import { statusOf } from '../activity/entries';
import { claimEntry } from '../activity/entryActions';
import { baseTips } from '../tips/messageBox';
import { RecallAwardGrid } from './RecallAwardGrid';

const isClaimable = ({ receiveStatus }: ActivityAwardInfo) => receiveStatus === STATUS.RECEIVE_AWARD;

/** The base of panels with awards and one button, which claims the first that is ready. */
export abstract class RecallPanel extends BinderForm {
  awardBtn!: Button;

  /** In the order in which they are claimed. */
  protected entries: ActivityAwardInfo[] = [];
  protected window: ActivityWindow | undefined;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.awardBtn, () => this.onClickActivityAward());
  }

  /** Takes on the entries. False when the event is over, which the player is told. */
  protected offer(entries: ActivityAwardInfo[], window: ActivityWindow | undefined): boolean {
    this.entries = window ? entries : [];
    this.window = window;
    this.updateAwardBtnStatus();
    if (!window) void baseTips.openView('活动已结束');
    return window !== undefined;
  }

  updateAwardBtnStatus(): void {
    for (const entry of this.entries) entry.receiveStatus = statusOf(entry, this.window);
    this.awardBtn.interactable = this.entries.some(isClaimable);
  }

  /** To be followed once the rows are there. */
  protected draw(): void {
    this.updateAwardBtnStatus();
    for (const row of this.node.findComponents(RecallAwardGrid)) if (row.itemData) row.refreshItem(row.itemData);
  }

  onClickActivityAward(): unknown {
    const entry = this.entries.find(isClaimable);
    return entry && claimEntry(this.awardBtn, entry);
  }
}
