/*
 * Draws one daily choice with the props it may give. The button hands the choice to the list's
 * callback, which `PrivilegeForm` supplies, so the cell sends no request itself. `refreshItem`
 * works out text and button anew from the stored privileges and the count of picks.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { propRecord } from '../../data/items';
import type { ARR_DAILY_PRIVILEGE_LIST } from '../../define';
import { type Button, type Label, type Node, register } from '../../engine';
import { fillItems } from '../base/PropGrid';
import { timeLeft } from '../base/privilege';
import { activePrivilege, DAILY_PICKS, describeActive, picksUsed } from './privileges';

export type Choice = (typeof ARR_DAILY_PRIVILEGE_LIST)[number];

/** A kind of privilege that the player may choose today, with the props from which one is drawn for him. */
export class PrivilegeUseGrid extends ScrollListItem<Choice> {
  descLabel!: Label;
  useLabel!: Label;
  propGridNode!: Node;
  useBtn!: Button;

  override updateItem(choice: Choice, index: number): unknown {
    super.updateItem(choice, index);
    onTap(this.useBtn, () => this.callBack?.(this, choice));
    this.refreshItem(choice);
    return fillItems(
      this.propGridNode,
      choice.arrPrivilegeInfoList.map(({ propID }) => propRecord(propID)),
    );
  }

  override refreshItem({ privilegeType, privilegeDesc }: Choice): void {
    const active = activePrivilege(privilegeType);
    const hasPicks = picksUsed() < DAILY_PICKS;
    const picks = hasPicks ? `${picksUsed()}/${DAILY_PICKS}` : '';
    // Falls back to the general description both when nothing is active and when the active value
    // has no entry in the tables.
    this.descLabel.text = (active && describeActive(privilegeType, active)) ?? `${privilegeDesc} `;
    this.useBtn.node.active = hasPicks && !active;
    // A running privilege shows its time; otherwise one used pick reads 1/3, and after the third
    // the line is empty.
    this.useLabel.text = active ? timeLeft(active) : picks;
  }
}
register('PrivilegeUseGrid', PrivilegeUseGrid);
