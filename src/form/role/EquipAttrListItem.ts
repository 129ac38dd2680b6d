import { fillSlots, playTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { EquipAttrValue } from '../../config/records/equip';
import { baseTips } from '../../dialog/messageBox';
import { type Label, type Node, register } from '../../engine';
import { attrText } from '../bag/tipTexts';
import { AttrGrid } from '../base/AttrGrid';
import { fillItems } from '../base/PropGrid';
import { carriersOf, inactiveAttr, type ListedAttr, ownedAttrText, sumOf, wornEntry } from './equipment';

export const ATTR_WIDTH = 366;
/** Place and scale of the attribute's icons, in pixels: one stands alone and large, up to four form a square. */
const SIGNS = { x: 44, oneScale: 1.1, manyScale: 0.56, step: 29 };

function showAttrGridTips(_cell: AttrGrid, attr: EquipAttrValue): unknown {
  playTap();
  return baseTips.openView(ownedAttrText(attr));
}

/** A row for an attribute of equipment: its total, and the worn pieces that have it. */
export class EquipAttrListItem extends ScrollListItem<ListedAttr> {
  attrNameLabel!: Label;
  attrDescLabel!: Label;
  sumLabel!: Label;
  restLabel!: Label;
  attrNode!: Node;
  equipNode!: Node;
  equipDescLabel!: Label;

  override updateItem(attr: ListedAttr, index: number): void {
    super.updateItem(attr, index);
    const { found, carriers } = carriersOf(attr);
    const shown = found.length ? found : [inactiveAttr(attr.attrId)];
    const words = attrText(attr.desc, {
      value1: sumOf(shown, 'attrValue1'),
      value2: sumOf(shown, 'attrValue2'),
    });
    // The first number of the text gets a label of its own, with larger letters.
    const [, before = words, sum = '', rest = ''] = /^(\D*)([\d.]+%?)(.*)$/s.exec(words) ?? [];
    this.attrNameLabel.text = attr.name;
    this.attrDescLabel.text = before;
    this.sumLabel.text = sum;
    this.restLabel.text = rest;
    this.placeSigns(shown.length);
    void fillSlots(this.attrNode, AttrGrid, shown, {
      onMake: (cell) => cell.addGridEvent(showAttrGridTips),
    });
    void fillItems(this.equipNode, carriers.map(wornEntry));
    this.equipDescLabel.text = found.length ? '' : '未有装备解锁属性';
  }

  private placeSigns(count: number): void {
    const scale = count > 1 ? SIGNS.manyScale : SIGNS.oneScale;
    const shift = count > 1 ? 0 : SIGNS.step * scale;
    this.attrNode.setScale(scale);
    this.attrNode.setPosition(SIGNS.x - ATTR_WIDTH / 2 + shift, -shift);
  }
}
register('EquipAttrListItem', EquipAttrListItem);
