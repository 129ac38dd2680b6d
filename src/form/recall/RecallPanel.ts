import { BinderForm, binder, onTap } from '../../components/base';
import type { ActivityWindow } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { statusOf } from '../../data/activityEntries';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../define';
import { baseTips } from '../../dialog/messageBox';
import type { Button } from '../../engine';
import { claimEntry } from '../activity/entryActions';
import { RecallAwardGrid } from './RecallAwardGrid';

const isClaimable = ({ receiveStatus }: ActivityAwardInfo) => receiveStatus === STATUS.RECEIVE_AWARD;

/** The base of panels with awards and a single button, which claims the first award that is ready. */
export abstract class RecallPanel extends BinderForm {
  awardBtn!: Button;

  /** The awards, in the order in which the button claims them. */
  protected entries: ActivityAwardInfo[] = [];
  protected window: ActivityWindow | undefined;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.awardBtn, () => this.onClickActivityAward());
  }

  /** Sets the awards of the panel. When the event is over, it tells the player and returns false. */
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

  /** Shows which awards are ready. Subclasses `follow` it as soon as their rows exist. */
  protected draw(): void {
    this.updateAwardBtnStatus();
    for (const row of this.node.findComponents(RecallAwardGrid)) if (row.itemData) row.refreshItem(row.itemData);
  }

  onClickActivityAward(): unknown {
    const entry = this.entries.find(isClaimable);
    return entry && claimEntry(this.awardBtn, entry);
  }
}
