/*
 * Shows one friend in a list, with name and figure, and passes a tap on to the list's callback.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { plainName } from '../../core/words';
import { type Label, type Node, register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { RoleHeadView } from '../base/RoleHeadView';

export class FriendListGrid extends ScrollListItem<RoomRoleData> {
  headNode!: Node;
  nameLabel!: Label;
  private head: RoleHeadView | null = null;

  override onLoad(): void {
    // Callback and friend are read at the tap, so a cell that has been given another friend
    // reports the new one.
    onTap(this.node, () => this.callBack?.(this, this.itemData));
  }

  override updateItem(friend: RoomRoleData, index = 0): void {
    super.updateItem(friend, index);
    this.nameLabel.text = plainName(friend.name);
    // A cell can be updated many times. The figure is created at the first update and only dressed
    // anew later; otherwise figures would pile up in `headNode`.
    this.head ??= RoleHeadView.create(this.headNode);
    const { head } = this;
    head.updateRoleDirection(-1, 1);
    void head.initRoleEquipData('', friend.sirdarId, friend.equipIds, () => head.updateRoleState());
  }
}
register('FriendListGrid', FriendListGrid);
