/*
 * Draws worn equipment around the player's figure and passes on taps on it. `bindComponent` makes
 * one cell for each position and keeps it in `distEquipPropGrids`. After that, `initRoleEquipWear`
 * can be called again with newer data and refills the same cells and the same figure. It also
 * stores the tab, which decides what a tap on a piece does: open the tips, or emit an event whose
 * listener decides about taking the piece off.
 */
import { BinderForm, binder, onTap, playTap } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { EventListener } from '../../core/EventListener';
import { MathUtil } from '../../core/mathUtil';
import type { ItemRecord } from '../../data/items';
import { roleLevel, roleServerData } from '../../data/roleServerData';
import {
  ARR_EQUIP_POS_ICON_LIST,
  BAG_EQUIP_POS_LAYER,
  FORM_EVENT,
  ROLE_TAB,
  type SELECT_STATUS,
} from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { baseTips } from '../../dialog/messageBox';
import { type Label, type Node, type ProgressBar, register } from '../../engine';
import type { EquipData } from '../../protocols/records';
import { showExperience } from '../base/expBar';
import { PropGrid } from '../base/PropGrid';
import { positionOf } from '../base/RoleFigure';
import { RoleView } from '../base/RoleView';
import { wornEntry } from './equipment';

const NAME_WIDTH = 10;

/** The player's figure, with the nine slots of his equipment around it. */
export class RoleEquipWear extends BinderForm {
  figureNode!: Node;
  framesNode!: Node;
  roleNameLabel!: Label;
  roleLevelLabel!: Label;
  levelLabel!: Label;
  levelProgressBar!: ProgressBar;

  roleView: RoleView | null = null;
  menuIndex = ROLE_TAB.WEAR;
  /**
   * Keyed by equipment position, the same number that `positionOf` gives for an item.
   */
  private readonly distEquipPropGrids = new Map<number, PropGrid>();

  bindComponent(): void {
    binder.bindComponent(this);
    for (const { pos, icon } of ARR_EQUIP_POS_ICON_LIST) {
      const frame = this.framesNode.child(icon)!;
      const cell = PropGrid.create(frame);
      // A hidden cell stands for an empty position; the tap handler of the frame relies on this.
      cell.node.active = false;
      cell.addGridEvent((_cell, entry: ItemRecord) => this.onClickEquipGrid(cell, entry));
      // The description of the position opens just while it is empty. With a piece in place `||`
      // stops at the first operand, and the cell's own event does the work.
      onTap(frame, () => cell.node.active || baseTips.openView(analysesConfig.getLabelById(`equip_grid_desc_${pos}`)));
      this.distEquipPropGrids.set(pos, cell);
    }
  }

  initRoleEquipWear(uin: number, sirdarId: number, worn: readonly EquipData[], tab: ROLE_TAB): void {
    this.menuIndex = tab;
    this.updateRoleWearEquipList(worn);
    this.initRoleData();
    // Made at the first call and kept, since this method runs again at each redraw of the form.
    this.roleView ??= RoleView.create(this.figureNode, BAG_EQUIP_POS_LAYER);
    void this.roleView.initRoleEquipData(
      uin,
      sirdarId,
      worn.map(({ itemId }) => itemId),
    );
    this.roleView.updateRoleDirection(1, 1);
    this.roleView.updateRoleState({ y: -120 });
  }

  private updateRoleWearEquipList(worn: readonly EquipData[]): void {
    for (const [pos, cell] of this.distEquipPropGrids) {
      // If two pieces belong to the same position, the later one in the list is shown. Without a
      // match the cell is hidden.
      const equip = worn.findLast(({ itemId }) => positionOf(itemId) === pos);
      cell.node.active = equip !== undefined;
      if (equip) cell.updateItem(wornEntry(equip));
    }
  }

  private initRoleData(): void {
    // Name and level come from the player's own data, not from the `uin` given above. While that
    // data is missing the name is left empty.
    this.roleNameLabel.text = MathUtil.substring(roleServerData.getRoleData()?.roleName ?? '', NAME_WIDTH);
    this.roleLevelLabel.text = `lv.${roleLevel()}`;
    showExperience(this);
  }

  private onClickEquipGrid(cell: PropGrid, entry: ItemRecord): void {
    playTap();
    if (this.menuIndex === ROLE_TAB.ATTRS) void openItemTips(entry);
    else EventListener.emit(FORM_EVENT.CLICK_WEAR_EQUIP_GRID, cell, entry, cell.selectStatus);
  }
}
register('RoleEquipWear', RoleEquipWear);

declare module '../../core/events' {
  interface Events {
    [FORM_EVENT.CLICK_WEAR_EQUIP_GRID]: [cell: PropGrid, entry: ItemRecord, status: SELECT_STATUS];
  }
}
