import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { type Label, type Node, register } from '../../engine';
import type { ChannelRoleCount } from '../../protocols/records';

/** What players see as the name of a line. "vuro" is part of it. */
export const nameOfLine = ({ channelId }: ChannelRoleCount) => `vuro${channelId}线`;

/** A row for one line (a parallel copy) of the town. */
export class GameChannelListItem extends ScrollListItem<ChannelRoleCount> {
  channelNameLabel!: Label;
  channelStatusNode!: Node;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData, false, this.scrollItemIdx));
  }

  override updateItem(line: ChannelRoleCount, index: number): void {
    super.updateItem(line, index);
    this.channelNameLabel.text = nameOfLine(line);
  }
}
register('GameChannelListItem', GameChannelListItem);
