/*
 * Shows recall awards as a scroll list in two columns. The base class does all the work, and each
 * subclass only names the activities whose entries it lists.
 */
import { follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { RECALL } from '../../define/client';
import { type Node, register } from '../../engine';
import { RecallAwardGrid } from './RecallAwardGrid';
import { RecallPanel } from './RecallPanel';
import { entriesOf, switchOf } from './recall';

/** A list of awards, the claimable ones first. A claimed one stays in its place until the list is shown again. */
export abstract class RecallGoalList extends RecallPanel {
  awardScrollViewNode!: Node;
  awardScrollList!: ScrollList<ActivityAwardInfo>;

  /**
   * Read in `updateData` and not during construction, because a subclass sets its fields only
   * after the base constructor has run.
   */
  protected abstract activities: RECALL[];

  override async bindComponent(): Promise<void> {
    await super.bindComponent();
    const grid = { colCount: 2, itemSpaceX: 8, itemSpaceY: 5 };
    this.awardScrollList = await setUpList(this.awardScrollViewNode, RecallAwardGrid, grid);
  }

  updateData(): Promise<void> {
    this.offer(this.activities.flatMap(entriesOf), switchOf(RECALL.INVITES));
    // `offer` must run first, since the entries sorted here need their `receiveStatus`: a missing
    // one would make the difference NaN and the order unreliable. Sorting changes `entries`
    // itself, and entries of equal status keep their order.
    this.awardScrollList.updateListData(this.entries.sort((a, b) => a.receiveStatus! - b.receiveStatus!));
    return follow(this, this.draw);
  }
}

export class RecallTaskItem extends RecallGoalList {
  protected activities = [RECALL.LOGIN_TASKS, RECALL.TEAM_TASKS];
}
register('RecallTaskItem', RecallTaskItem);

export class RecallTeamItem extends RecallGoalList {
  protected activities = [RECALL.TEAM];
}
register('RecallTeamItem', RecallTeamItem);
