// Spare: `TaskForm` lists the same awards as rows.

import { BinderForm, fillSlots, follow, setShown } from '../../components/base';
import { type Label, type Node, type ProgressBar, register } from '../../engine';
import { DAILY, type Period, pointsIn, standingOf, stepsIn, WEEKLY } from './activePoints';
import { TaskActiveGrid } from './TaskActiveGrid';

/**
 * The awards for active points, as boxes on two bars. On the tabs of growth and weekly tasks, a text is shown in
 * place of the bars.
 */
export class TaskActiveAward extends BinderForm {
  awardNode!: Node;
  developNode!: Node;
  weeklyNode!: Node;
  dailyValueLabel!: Label;
  dailyProgressBar!: ProgressBar;
  dailyGridNode!: Node;
  weeklyValueLabel!: Label;
  weeklyProgressBar!: ProgressBar;
  weeklyGridNode!: Node;

  initActiveAwardInfo(tab: number): Promise<void> {
    for (const [i, part] of [this.awardNode, this.developNode, this.weeklyNode].entries()) setShown(i === tab, part);
    return follow(this, this.draw);
  }

  private draw(): Promise<unknown> {
    return Promise.all([
      showPeriod(DAILY, this.dailyValueLabel, this.dailyProgressBar, this.dailyGridNode),
      showPeriod(WEEKLY, this.weeklyValueLabel, this.weeklyProgressBar, this.weeklyGridNode),
    ]);
  }
}
register('TaskActiveAward', TaskActiveAward);

function showPeriod(period: Period, value: Label, bar: ProgressBar, boxes: Node): Promise<unknown> {
  const steps = stepsIn(period);
  value.text = pointsIn(period);
  bar.progress = pointsIn(period) / period.fullBar;
  boxes.children.slice(0, steps.length).forEach((box, i) => {
    box.setPosition((standingOf(steps[i]!)!.goal / period.fullBar - 0.5) * bar.node.width, 0);
  });
  return fillSlots(boxes, TaskActiveGrid, steps);
}
