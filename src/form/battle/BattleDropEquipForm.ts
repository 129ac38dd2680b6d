/*
 * Shows the equipment in a drop as cells, marks one at random, and sends the player's choice to
 * the battle as an event. Confirming, cancelling, the end of the battle and a restart all lead to
 * `answer`, which emits the choice or null and closes the window. The mark on the cells is the
 * only record of what is chosen.
 */
import { BaseForm, fillSlots, listen, onTap } from '../../components/base';
import type { BattleDropData, BattleDropInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { getRandomItemFromArray } from '../../core/mathUtil';
import { BATTLE_DROP_TYPE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import { FORM_EVENT, FormPath, SELECT_STATUS } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { BattleDropEquipGrid } from './BattleDropEquipGrid';

const CELLS_THAT_FIT = 3;

const isEquipment = ({ battleDropType }: { battleDropType: number }) => battleDropType === BATTLE_DROP_TYPE.EQUIP;

/** Offers equipment that a mouse has dropped, for this battle only. The mice wait until the player has chosen. */
export class BattleDropEquipForm extends BaseForm {
  static override prefabPath = FormPath.BATTLE_DROP_EQUIP_FORM;

  formTitleLabel!: Label;
  descLabel!: Label;
  equipSelectNode!: Node;
  closeBtn!: Button;
  sureBtn!: Button;
  arrBattleDropEquipGridList: BattleDropEquipGrid[] = [];

  override loadForm(): void {
    // Looked up at the tap, so it follows the latest mark. If no cell is marked, confirming gives
    // null, just like cancelling.
    const chosen = () => this.arrBattleDropEquipGridList.find((cell) => cell.selectStatus === SELECT_STATUS.SELECT);
    onTap(this.sureBtn, () => this.answer(chosen()?.battleDropEquip ?? null));
    onTap(this.closeBtn, () => this.answer(null));
  }

  override async initForm(drop: BattleDropInfo): Promise<void> {
    this.formTitleLabel.text = '选择穿戴装备';
    this.descLabel.text = '只限本局使用';
    // Both the drop itself and each thing in it have to be equipment; otherwise there is nothing
    // to choose from.
    const choices = isEquipment(drop) ? (drop.arrBattleDropDataList ?? []).filter(isEquipment) : [];
    const cells = await fillSlots(this.equipSelectNode, BattleDropEquipGrid, choices, {
      onMake: (cell) => cell.addGridEvent(() => this.select(cell)),
    });
    // Surplus cells are left out, so they can be neither marked nor chosen. The field has to be
    // set before `select`, which walks through it.
    const shown = cells.slice(0, choices.length);
    this.arrBattleDropEquipGridList = shown;
    // Up to three cells keep their size; four are shown at 3 / 4 = 0.75. With none the quotient is
    // Infinity, and the scale stays 1.
    this.equipSelectNode.setScale(Math.min(1, CELLS_THAT_FIT / shown.length));
    this.select(getRandomItemFromArray(shown));
  }

  /**
   * Shots that were already flying may end the battle while the player chooses. He may also begin it anew, since a
   * turned phone pauses it.
   */
  override onEnable(): void {
    const decline = () => this.answer(null);
    listen(this, { [BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA]: decline, [FORM_EVENT.RESTART_BATTLE]: decline });
  }

  /**
   * Resets every cell, so at most one is marked. Undefined clears them all.
   */
  private select(chosen: BattleDropEquipGrid | undefined): void {
    const { SELECT, UNSELECT } = SELECT_STATUS;
    for (const cell of this.arrBattleDropEquipGridList) cell.resetItemStatus(cell === chosen ? SELECT : UNSELECT);
  }

  private answer(choice: BattleDropData | null): void {
    EventListener.emit(BATTLE_EVENT.ADD_BATTLE_DROP_EQUIP, choice);
    this.close();
  }
}
register('BattleDropEquipForm', BattleDropEquipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_DROP_EQUIP_FORM]: BattleDropEquipForm;
  }
}
