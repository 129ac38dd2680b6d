/*
 * Shows one option of a list, with a tick when it is chosen. A tap changes nothing here but
 * reports the row and its choice to the callback. The tick is set by updateItemStatus.
 */
import { onTap } from '../../../components/base';
import { ScrollListItem } from '../../../components/list';
import { SELECT_STATUS } from '../../../define/client';
import { type Label, type Node, register } from '../../../engine';

export interface LimitChoice {
  value: number;
  desc: string;
}

/** A button for one of the levels from which players join the guild without being accepted by a leader. */
export class GuildApplyLimitListGrid extends ScrollListItem<LimitChoice> {
  descLabel!: Label;
  selectNode!: Node;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData));
  }

  override updateItem(choice: LimitChoice, index: number): void {
    super.updateItem(choice, index);
    this.descLabel.text = choice.desc;
    this.selectNode.active = false;
  }

  override updateItemStatus(choice: LimitChoice | null, status: SELECT_STATUS): boolean {
    // Choices are compared by identity, so an equal copy of the row's own choice would not tick
    // it.
    this.selectNode.active = choice === this.itemData && status === SELECT_STATUS.SELECT;
    return this.selectNode.active;
  }
}
register('GuildApplyLimitListGrid', GuildApplyLimitListGrid);
