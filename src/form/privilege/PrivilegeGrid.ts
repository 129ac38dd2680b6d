/*
 * Draws one kind of privilege and explains it on a tap. `updateItem` sets what stays the same for
 * a kind, and `refreshItem` sets the remaining time and the ground, so the form can repeat it
 * cheaply each second.
 */
import { onTap, setPicture, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { type ARR_PRIVILEGE_TYPE_LIST, DIST_PRIVILEGE_PROP } from '../../define';
import { baseTips } from '../../dialog/messageBox';
import { type Label, type Node, register, type Sprite } from '../../engine';
import { ownPrivilege, timeLeft } from '../base/privilege';
import { activePrivilege, propDesc } from './privileges';

type Kind = (typeof ARR_PRIVILEGE_TYPE_LIST)[number];

/** One kind of privilege, and how long it still lasts. */
export class PrivilegeGrid extends ScrollListItem<Kind> {
  nameLabel!: Label;
  timeLabel!: Label;
  iconSprite!: Sprite;
  runningNode!: Node;

  override updateItem(kind: Kind, index: number): void {
    super.updateItem(kind, index);
    onTap(this.node, () => this.explain(kind));
    this.nameLabel.text = kind.privilegeName;
    void setPicture(this.iconSprite, `image/form/privilege/privilege_${kind.privilegeType}`);
    this.refreshItem();
  }

  override refreshItem(): void {
    const active = this.itemData && activePrivilege(this.itemData.privilegeType);
    this.timeLabel.text = active ? timeLeft(active) : '';
    setShown(active !== null, this.runningNode);
  }

  private explain({ privilegeType, privilegeDesc }: Kind): unknown {
    const own = ownPrivilege(privilegeType);
    // One kind can come in several strengths, so the prop must match both kind and value. Only the
    // player's own privilege is looked up here: one that comes just from the server group gets the
    // general description of its kind.
    const prop = Object.values(DIST_PRIVILEGE_PROP).find(
      (info) => info.privilegeType === privilegeType && info.value === own?.value,
    );
    const words = own ? propDesc(prop?.propID) : privilegeDesc;
    return words && baseTips.openView(words);
  }
}
register('PrivilegeGrid', PrivilegeGrid);
