/*
 * Keeps the set of items picked to be taken apart and redraws what follows from it: the picked
 * items, the yield, the cost and the hint. A change of the set ends in `calculateEquipGems`, which
 * derives the whole picture anew from `distDecomposeEquipGems`. A tap on a picked item removes it
 * and emits an event with the changed set, so that listeners can redraw their own marks. After a
 * confirmation, one request carries unique ids for equipment and full entries for gems. Success
 * doesn't empty the set here; `draw` does, once the items are gone from the player's data.
 */
import { BinderForm, binder, onTap, playTap } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { MathUtil } from '../../core/mathUtil';
import type { ItemRecord } from '../../data/items';
import { FORM_EVENT, ROLE_TAB } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { showCosts } from '../base/costs';
import { fillItems } from '../base/PropGrid';
import { type Choice, choiceKey, yieldOf } from './decomposing';
import { isEquip, isProp, playSuccess } from './equipment';
import { TAB_ITEMS } from './tabs';

/**
 * Limits the entries, not the pieces: a stack of 30 gems takes one of the five places.
 */
export const MOST_CHOSEN = 5;

/** The panel where equipment and gems are taken apart: the chosen items, the materials that they give, and the cost. */
export class RoleEquipDecompose extends BinderForm {
  decomposeEquipNode!: Node;
  decomposeMaterialNode!: Node;
  decomposeTipLabel!: Label;
  decomposeCostNode!: Node;
  probabilityLabel!: Label;
  equipDecomposeBtn!: Button;

  /** The chosen items, with the counts that the player has now. */
  readonly distDecomposeEquipGems: Choice = new Map();

  /**
   * A sorted copy, so the cells don't depend on the order of tapping. Entries without a `propsId`
   * count as 0 and keep their order among themselves.
   */
  private get chosen(): ItemRecord[] {
    return [...this.distDecomposeEquipGems.values()].sort((one, other) => (one.propsId ?? 0) - (other.propsId ?? 0));
  }

  bindComponent(): void {
    binder.bindComponent(this);
    onTap(this.equipDecomposeBtn, () => this.onClickEquipDecompose());
  }

  initEquipDecompose(): void {
    this.distDecomposeEquipGems.clear();
    this.calculateEquipGems();
  }

  /** Called on news from the server: drops chosen items that the player no longer has, and updates the other counts. */
  draw(): void {
    const chosen = this.distDecomposeEquipGems;
    const held = new Map(TAB_ITEMS[ROLE_TAB.DECOMPOSE]().map((item) => [choiceKey(item), item]));
    for (const key of [...chosen.keys()]) {
      const item = held.get(key);
      if (item) chosen.set(key, item);
      else chosen.delete(key);
    }
    this.calculateEquipGems();
  }

  /** Adds the entry to the choice, or removes it if it was chosen already. */
  addDecomposeEquipData(entry: ItemRecord): Choice {
    const chosen = this.distDecomposeEquipGems;
    // `delete` returns true if the key was there, so a second tap ends here. With five entries
    // chosen a sixth is ignored without a message, while a chosen one can still be removed.
    if (!chosen.delete(choiceKey(entry)) && chosen.size < MOST_CHOSEN) chosen.set(choiceKey(entry), entry);
    this.calculateEquipGems();
    return chosen;
  }

  private calculateEquipGems(): void {
    const { chosen } = this;
    const { outputs, costs } = yieldOf(chosen);
    void fillItems(this.decomposeEquipNode, chosen, {
      keepSlots: true,
      onMake: (cell) => cell.addGridEvent((_cell, entry: ItemRecord) => this.onClickEquipGrid(entry)),
    });
    void fillItems(this.decomposeMaterialNode, outputs, { keepSlots: true });
    // The cost record, not the number of chosen items, decides whether the rule and the 100%
    // appear.
    const hasChoice = Object.keys(costs).length > 0;
    const rule = isEquip(chosen[0]) ? '同时只能分解同一种装备' : '最多可分解5种宝石';
    showCosts(this.decomposeCostNode, costs, MathUtil.formatMoney);
    this.probabilityLabel.text = hasChoice ? '100%' : '0%';
    this.decomposeTipLabel.text = hasChoice ? rule : '';
  }

  private onClickEquipGrid(entry: ItemRecord): void {
    playTap();
    // The arguments are evaluated before `emit` runs, so listeners already find the entry removed.
    EventListener.emit(FORM_EVENT.RESET_EQUIP_DECOMPOSE_STATUS, entry, this.addDecomposeEquipData(entry));
  }

  private onClickEquipDecompose(): unknown {
    const { chosen } = this;
    // Gems are taken apart as whole stacks.
    const pieces = chosen.reduce((sum, entry) => sum + (isProp(entry) ? entry.propsCount : 1), 0);
    // With nothing chosen the sum is 0 and no question is asked. Two pieces of equipment and a
    // stack of 7 gems give 1 + 1 + 7 = 9. The confirmed request uses the array that was counted
    // here, even if the choice changes meanwhile.
    return pieces && askBeforeLoss(`分解后不能恢复，是否分解选中的${pieces}件？`, () => this.decompose(chosen));
  }

  private decompose(chosen: readonly ItemRecord[]): Promise<unknown> {
    const uniqueIds = chosen.filter(isEquip).map(({ uniqueId }) => uniqueId);
    const gems = chosen.filter(isProp);
    return request(this.equipDecomposeBtn, () => logicClient.ApiDecomposeEquipGem(uniqueIds, gems), {
      lost: null,
      granted() {
        playSuccess();
        return baseTips.openView('分解成功');
      },
    });
  }
}
register('RoleEquipDecompose', RoleEquipDecompose);

declare module '../../core/events' {
  interface Events {
    [FORM_EVENT.RESET_EQUIP_DECOMPOSE_STATUS]: [entry: ItemRecord, chosen: Choice];
  }
}
