// Spare: a box of `TaskActiveAward`.

import { onTap, setDotted } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { type PropRecord, propRecord } from '../../data/items';
import { openItemTips } from '../../dialog/itemTips';
import { type Label, type Node, register } from '../../engine';
import { showItem } from '../base/PropGrid';
import { type ActiveStep, claimStep, isStepClaimable, standingOf } from './activePoints';

/** A box on a bar of active points. It shows only the last one of its awards. */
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
    // The empty handler keeps the cell from showing its own tip: the box handles the tap.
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
