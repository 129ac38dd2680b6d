/*
 * Shows one server group and passes taps on it to the list's callback. The tap handler is added
 * once, in `onLoad`, but reads the data and the index when the tap comes, so it stays right after
 * `updateItem` has given the cell another group.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { dateText } from '../../core/timeUtil';
import { isInMaintenance } from '../../data/accountServerData';
import { type Label, type Node, register } from '../../engine';
import type { RoleGroupData } from '../../protocols/records';

/** A server group, with the time of the player's last visit. */
export class GroupListItem extends ScrollListItem<RoleGroupData> {
  titleLabel!: Label;
  openTimeLabel!: Label;
  /** The grey lamp of a closed group. */
  closedNode!: Node;

  override onLoad(): void {
    // The third argument is the new selection state in `AreaListItem`. Cells of this kind have
    // none, so it is always false.
    onTap(this.node, () => this.callBack?.(this, this.itemData, false, this.scrollItemIdx));
  }

  override updateItem(group: RoleGroupData, index: number): void {
    super.updateItem(group, index);
    this.titleLabel.text = `${group.groupId} - ${group.groupName}`;
    this.openTimeLabel.text = dateText(group.loginTime);
    this.closedNode.active = isInMaintenance(group);
  }
}
register('GroupListItem', GroupListItem);
