import { fillSlots } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import type { EquipAttrValue } from '../../config/records/equip';
import { type Label, type Node, register } from '../../engine';
import { attrText } from '../bag/tipTexts';
import { AttrGrid } from '../base/AttrGrid';
import { fillItems } from '../base/PropGrid';
import { baseTips } from '../tips/BaseTips';
import { equipEntry, inactiveAttr, type ListedAttr, ownedAttrText, playTap, sumOf, wornEquips } from './equipment';

function showAttrGridTips(_cell: AttrGrid, attr: EquipAttrValue): unknown {
  playTap();
  return baseTips.openView(ownedAttrText(attr));
}

export class EquipAttrListItem extends ScrollListItem<ListedAttr> {
  static readonly prefabPath = 'prefabs/form/role/EquipAttrListItem';

  attrNameLabel: Label | null = null;
  attrDescLabel: Label | null = null;
  equipDescLabel: Label | null = null;
  attrNode: Node | null = null;
  equipNode: Node | null = null;

  override updateItem(attr: ListedAttr, index: number): void {
    super.updateItem(attr, index);
    const { arrEquipAttrValueList: found, arrEquipDataList: carriers } = analysesEquipConfig.getEquipAttrEquipDataList(
      attr.attrId,
      wornEquips(),
    );
    const shown = found.length ? found : [inactiveAttr(attr.attrId)];
    this.attrNameLabel!.text = attr.name;
    this.attrDescLabel!.text = attrText(attr.desc, {
      value1: sumOf(shown, 'attrValue1'),
      value2: sumOf(shown, 'attrValue2'),
    });
    this.equipDescLabel!.text = found.length ? '' : '未有装备解锁属性';
    void fillSlots(this.attrNode, AttrGrid, AttrGrid.prefabPath, shown, {
      onMake: (cell) => cell.addGridEvent(showAttrGridTips),
    });
    void fillItems(this.equipNode, carriers.map(equipEntry));
  }
}
register('EquipAttrListItem', EquipAttrListItem);
