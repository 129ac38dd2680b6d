/*
 * Shared behaviour of cells that can be locked and selected. Subclasses call showChoice when they
 * receive a record, and the list then reports selection through the status methods.
 */
import { onTap, setShown } from '../../components/base';
import { COLOR } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import { SELECT_STATUS } from '../../define/client';
import type { Label, Node } from '../../engine';

/** Base of the cells in the team's map picker. Taps on a locked cell do nothing. */
export abstract class TeamChoice<T> extends ScrollListItem<T> {
  nameLabel!: Label;
  lockNode!: Node;
  selectNode!: Node;

  protected showChoice(name: string, isOpen: boolean): void {
    this.nameLabel.text = name;
    this.nameLabel.color = isOpen ? COLOR.ink : COLOR.muted;
    setShown(!isOpen, this.lockNode);
    onTap(this.node, () => isOpen && this.callBack?.(this, this.itemData), { sound: null });
  }

  override updateItemStatus(record: T | null, status: SELECT_STATUS): boolean {
    // A status meant for another record clears the frame, so a cell is marked only for the record
    // it holds.
    this.resetItemStatus(record === this.itemData ? status : SELECT_STATUS.UNSELECT);
    // Tells the caller whether the cell now appears selected.
    return this.selectNode.active;
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    setShown(status === SELECT_STATUS.SELECT, this.selectNode);
  }
}
