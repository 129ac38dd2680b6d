import { BaseForm, follow, setShown } from '../../components/base';
import { fillPlaces } from '../../components/list';
import { roleServerData } from '../../data/roleServerData';
import { BAG_EQUIP_POS_LAYER, FormPath } from '../../define/client';
import { type Button, type Label, type Node, register, type ScrollView } from '../../engine';
import { fillItems } from '../base/PropGrid';
import { RoleView } from '../base/RoleView';
import { ATTR_WIDTH, EquipAttrListItem } from './EquipAttrListItem';
import { EquipAttrLockedItem } from './EquipAttrLockedItem';
import { carriersOf, listedAttrs, wornEntry, wornEquips } from './equipment';

/** Lists all attributes of equipment: first the ones that the worn pieces have, then the ones still missing. */
export class EquipAttrForm extends BaseForm {
  static override prefabPath = FormPath.EQUIP_ATTR_FORM;

  closeBtn!: Button;
  formTitleLabel!: Label;
  attrScrollViewNode!: ScrollView;
  figureNode!: Node;
  wornNode!: Node;
  unlockedNode!: Node;
  lockedHeadNode!: Node;
  lockedNode!: Node;
  private wearer: RoleView | null = null;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override initForm(title: string): Promise<void> {
    this.formTitleLabel.text = title;
    return follow(this, () => this.draw());
  }

  private async draw(): Promise<void> {
    this.showWearer();
    const attrs = listedAttrs();
    const isUnlocked = (attr: (typeof attrs)[number]) => carriersOf(attr).found.length > 0;
    const locked = attrs.filter((attr) => !isUnlocked(attr));
    setShown(locked.length > 0, this.lockedHeadNode);
    await Promise.all([
      fillPlaces(this.unlockedNode, EquipAttrListItem, attrs.filter(isUnlocked), {}, ATTR_WIDTH),
      fillPlaces(this.lockedNode, EquipAttrLockedItem, locked, {}, ATTR_WIDTH),
    ]);
  }

  private showWearer(): void {
    const role = roleServerData.getRoleData();
    const worn = wornEquips();
    if (role) {
      this.wearer ??= RoleView.create(this.figureNode, BAG_EQUIP_POS_LAYER);
      void this.wearer.initRoleEquipData(
        role.uin,
        role.sirdarId,
        worn.map(({ itemId }) => itemId),
      );
      this.wearer.updateRoleState({ y: -70 });
    }
    void fillItems(this.wornNode, worn.map(wornEntry));
  }
}
register('EquipAttrForm', EquipAttrForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EQUIP_ATTR_FORM]: EquipAttrForm;
  }
}
