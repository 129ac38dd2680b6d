/*
 * Shows the player's dressed figure beside a grid of attribute rows. `initForm` sets the title and
 * hands `draw` to `follow`; `draw` starts the figure and the worn items, then waits for the grid.
 * Each row works out its own totals, so the form passes on just the list of attributes.
 */
import { BaseForm, follow } from '../../components/base';
import { fillPlaces } from '../../components/list';
import { roleServerData } from '../../data/roleServerData';
import { BAG_EQUIP_POS_LAYER, FormPath } from '../../define/client';
import { type Button, type Label, type Node, register, type ScrollView } from '../../engine';
import { fillItems } from '../base/PropGrid';
import { RoleView } from '../base/RoleView';
import { ATTR_WIDTH, EquipAttrListItem } from './EquipAttrListItem';
import { listedAttrs, wornEntry, wornEquips } from './equipment';

/** Lists all attributes of equipment, and tells which of them the worn pieces have. */
export class EquipAttrForm extends BaseForm {
  static override prefabPath = FormPath.EQUIP_ATTR_FORM;

  closeBtn!: Button;
  formTitleLabel!: Label;
  attrScrollViewNode!: ScrollView;
  figureNode!: Node;
  wornNode!: Node;
  /**
   * Made at the first draw that finds role data, then kept. Later draws dress the same view again
   * instead of adding another under `figureNode`.
   */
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
    // Just the rows are awaited; the figure and the worn items finish in their own time.
    await fillPlaces(this.attrScrollViewNode.content!, EquipAttrListItem, listedAttrs(), {}, ATTR_WIDTH);
  }

  private showWearer(): void {
    const role = roleServerData.getRoleData();
    const worn = wornEquips();
    // Without role data the figure is left as it is, but the worn items below are still filled in.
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
