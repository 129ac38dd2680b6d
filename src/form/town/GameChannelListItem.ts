import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { type Label, type Node, register } from '../../engine';
import type { ChannelRoleCount } from '../../protocols/records';

/** A row for one line (a parallel copy) of the town. */
export class GameChannelListItem extends ScrollListItem<ChannelRoleCount> {
  channelNameLabel!: Label;
  channelStatusNode!: Node;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData, false, this.scrollItemIdx));
  }

  override updateItem(line: ChannelRoleCount, index: number): void {
    super.updateItem(line, index);
    this.channelNameLabel.text = `vuro${line.channelId}线`;
  }
}
register('GameChannelListItem', GameChannelListItem);
