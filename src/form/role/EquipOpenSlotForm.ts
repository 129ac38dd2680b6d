/*
 * Supplies `SlotDialog` with what opening a socket needs: payments that depend on the socket, the
 * words and the request. It also adds to the drawing, because a payment here can be an item as
 * well as a currency.
 */
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { heldCount } from '../../data/items';
import { COST_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { playSuccess } from './equipment';
import { type Payment, SlotDialog } from './SlotDialog';

/** Opens a closed socket. */
export class EquipOpenSlotForm extends SlotDialog {
  static override prefabPath = FormPath.EQUIP_OPEN_SLOT_FORM;
  protected readonly currencies = [COST_TYPE.MONEY, COST_TYPE.INSURANCE];

  protected get payments(): Payment[] {
    return analysesEquipConfig.getEquipOpenSlotByIndex(this.slotIndex);
  }

  /**
   * The base class draws first, and the cells are adjusted after that. Payment i belongs to cell
   * i, and a payment without a cell is skipped.
   */
  protected override async draw(): Promise<void> {
    await super.draw();
    this.payments.forEach(({ type, propID }, i) => {
      this.cells[i]?.updatePropGrade(0);
      // A type outside `currencies` is paid with one item, so the cell shows a need of 1 against
      // the number held.
      if (!this.currencies.includes(type)) this.cells[i]?.showNeed(1, heldCount(propID));
    });
  }

  protected deed(name: string, socket: number): string {
    return `开启${name}第${socket}槽位`;
  }

  /**
   * Calls `playSuccess` besides giving the text, so each call has an effect of its own.
   */
  protected succeeded(name: string, socket: number): string {
    playSuccess();
    return `成功开启${name}的第${socket}槽位`;
  }

  /**
   * The socket isn't sent; it has already played its part in `payments`, which are looked up by
   * `slotIndex`.
   */
  protected send({ id }: Payment) {
    return logicClient.ApiOpenEquipSlot(this.equip.uniqueId, id);
  }
}
register('EquipOpenSlotForm', EquipOpenSlotForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EQUIP_OPEN_SLOT_FORM]: EquipOpenSlotForm;
  }
}
