/*
 * Fills a scroll list row with one attribute of a badge: the attribute's name and its value as a
 * bonus.
 */
import { ScrollListItem } from '../../components/list';
import type { BadgeAttr } from '../../config/records/equip';
import { EQUIP_ATTR_ID_NAME } from '../../define';
import { type Label, register } from '../../engine';

/** One attribute that a badge improves for the player who wears it. */
export class AchieveAttrItem extends ScrollListItem<BadgeAttr> {
  nameLabel!: Label;
  valueLabel!: Label;

  override updateItem(attr: BadgeAttr, index: number): void {
    super.updateItem(attr, index);
    // An attribute type without a name leaves the label blank instead of showing "undefined".
    this.nameLabel.text = EQUIP_ATTR_ID_NAME[attr.attrType] ?? '';
    this.valueLabel.text = `+${attr.attrValue}`;
  }
}
register('AchieveAttrItem', AchieveAttrItem);
