import { onTap, setDotted } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { type Label, type Node, register } from '../../engine';
import { openItemTips, type PropRecord, propRecord } from '../base/items';
import { showItem } from '../base/PropGrid';
import { type ActiveStep, claimStep, isStepClaimable, standingOf } from './activePoints';

/** A box on the strip of active points. It shows the last of its step's awards. */
export class TaskActiveGrid extends ScrollListItem<ActiveStep> {
  propNode!: Node;
  goalLabel!: Label;
  private shown: PropRecord | null = null;

  override updateItem(step: ActiveStep, index: number): void {
    super.updateItem(step, index);
    this.refreshItem();
  }

  override refreshItem(): void {
    const standing = this.itemData && standingOf(this.itemData);
    const award = standing && this.itemData!.arrAwardPropInfoList.at(-1);
    this.shown = award ? propRecord(award.propID, 0) : null;
    const cell = showItem(this.propNode, this.shown);
    // The box answers the tap in place of the cell's own tip.
    cell.addGridEvent(() => {});
    onTap(cell.node, () => this.open());
    this.goalLabel.text = standing?.goal ?? '';
    setDotted(standing?.state === 'ready', this);
  }

  private open(): unknown {
    const step = this.itemData;
    if (step && isStepClaimable(step)) return claimStep(this, step);
    return this.shown && openItemTips(this.shown);
  }
}
register('TaskActiveGrid', TaskActiveGrid);
