/*
 * Shows a step of active points as a goal row and claims its award. State, goal and period all
 * come from `standingOf`, read anew at each refresh.
 */
import { hide, onTap } from '../../components/base';
import { register } from '../../engine';
import { type ActiveStep, claimStep, pointsIn, pointsText, standingOf } from './activePoints';
import { GoalRow } from './GoalRow';

/** A row with an award for active points. */
export class ActiveTaskListItem extends GoalRow<ActiveStep> {
  override bindComponent(): void {
    super.bindComponent();
    onTap(this.claimBtn, () => this.itemData && claimStep(this.claimBtn, this.itemData));
  }

  /**
   * Sets the item and its index itself, since `step` may be null; the row then shows empty texts
   * and no progress.
   */
  override updateItem(step: ActiveStep | null, index: number): Promise<unknown> {
    this.itemData = step;
    this.scrollItemIdx = index;
    this.refreshItem();
    return this.showGoods(step?.arrAwardPropInfoList);
  }

  override refreshItem(): void {
    const standing = this.itemData && standingOf(this.itemData);
    this.showState(standing?.state ?? 'unmet');
    this.nameLabel.text = standing ? standing.period.goalText + standing.goal : '';
    this.descLabel.text = standing ? pointsText(standing.period) : '';
    // Points above the goal are cut off: 130 points for a goal of 100 show 100/100.
    this.showProgress(standing ? [Math.min(pointsIn(standing.period), standing.goal), standing.goal] : undefined);
    // A step without a standing counts as 'unmet', for which `showState` has just shown the
    // button, so it must be hidden afterwards.
    if (standing) this.setTaskItemType(standing.period.taskType);
    else if (this.itemData) hide(this.gotoBtn);
  }
}
register('ActiveTaskListItem', ActiveTaskListItem);
