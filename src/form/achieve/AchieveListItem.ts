/*
 * Shows one task of an achievement as a list row. `updateItem` sets up everything for a new task,
 * while `refreshItem` redraws just the progress.
 */
import { onTap, setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { TaskInfo } from '../../config/records/task';
import { type Button, type Label, type ProgressBar, register, type Sprite } from '../../engine';
import { progressOf } from '../task/tasks';

export interface AchieveRow extends TaskInfo {
  achieveLevel: number;
}

/** One task of an achievement. Its button "立即前往" (go there) calls `callBack`. */
export class AchieveListItem extends ScrollListItem<AchieveRow> {
  levelSprite!: Sprite;
  totalLabel!: Label;
  descLabel!: Label;
  progressBar!: ProgressBar;
  countLabel!: Label;
  gotoBtn!: Button;

  override updateItem(task: AchieveRow, index: number): Promise<void> {
    super.updateItem(task, index);
    // The handler captures the task, so it has to be set again whenever the row gets another one.
    onTap(this.gotoBtn, () => this.callBack?.(this, task));
    this.descLabel.text = task.taskDesc;
    this.refreshItem(task);
    return setPicture(this.levelSprite, `image/form/achieve/achieveLevel${task.achieveLevel}`);
  }

  /**
   * Without progress both labels are blank and the bar is empty. A progress of 3 and 10 gives
   * "3/10" and 0.3, and a target of 0 gives 0 rather than NaN.
   */
  override refreshItem(task: AchieveRow): void {
    const progress = progressOf(task);
    const [done, target] = progress ?? [0, 0];
    this.countLabel.text = progress?.join('/') ?? '';
    this.totalLabel.text = progress ? target : '';
    this.progressBar.progress = target > 0 ? done / target : 0;
  }
}
register('AchieveListItem', AchieveListItem);
