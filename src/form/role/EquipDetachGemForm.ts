/*
 * Supplies `SlotDialog` with what taking out a gem needs: the ways to pay, the words for the deed
 * and its success, and the request. The base class is left to put these to use.
 */
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { COST_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { type Payment, SlotDialog } from './SlotDialog';

/** Takes the gem out of a socket. */
export class EquipDetachGemForm extends SlotDialog {
  static override prefabPath = FormPath.EQUIP_DETACH_GEM_FORM;
  protected readonly currencies = [COST_TYPE.MONEY];

  /**
   * The lookup takes no argument, so the same payments apply to each piece and socket.
   */
  protected get payments(): Payment[] {
    return analysesEquipConfig.getEquipDetachGems();
  }

  protected deed(name: string, socket: number): string {
    return `拆卸${name}第${socket}槽位宝石`;
  }

  protected succeeded(name: string, socket: number): string {
    return `成功拆卸${name}的第${socket}宝石`;
  }

  /**
   * The payments aren't tied to a socket, so `slotIndex` has to go along with the payment's id.
   */
  protected send({ id }: Payment) {
    return logicClient.ApiDetachEquipGem(this.equip.uniqueId, this.slotIndex, id);
  }
}
register('EquipDetachGemForm', EquipDetachGemForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EQUIP_DETACH_GEM_FORM]: EquipDetachGemForm;
  }
}
