import { BaseForm, follow, onTap } from '../../components/base';
import type { EquipDetachGem } from '../../config/records/equip';
import { heldCount, modelNameOf, propNameOf, propRecord } from '../../data/items';
import { COST_TYPE } from '../../define';
import { SELECT_STATUS } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Reply, request } from '../../dialog/request';
import type { Button, Label, Node } from '../../engine';
import type { CallResult } from '../../net/rpc/frames';
import type { EquipData } from '../../protocols/records';
import { fillItems, type PropGrid, showItem } from '../base/PropGrid';
import { priceInWords } from '../base/price';
import { equipEntry } from './equipment';

/** The places for ways to pay, of which four fit side by side. */
export const PAYMENTS = { most: 8, fit: 4, left: -166, step: 80 };

export type Payment = EquipDetachGem;

/** Base of pop-ups that change one gem socket. The player chooses how he pays. Their prefab is `slotDialogPrefab`. */
export abstract class SlotDialog extends BaseForm {
  override isAboutOne = true;

  closeBtn!: Button;
  confirmBtn!: Button;
  formTitleLabel!: Label;
  equipNode!: Node;
  paymentsNode!: Node;
  tipLabel!: Label;

  protected equip!: EquipData;
  protected slotIndex = 0;
  protected cells: PropGrid[] = [];
  private selectIndex = -1;

  protected abstract get payments(): Payment[];
  /** The payments that are currencies. The cell of a currency shows `cost`, and the cell of a prop shows `count`. */
  protected abstract readonly currencies: readonly number[];
  /** The text that says what is going to happen. `socket` counts from 1, while `slotIndex` counts from 0. */
  protected abstract deed(name: string, socket: number): string;
  /** The text after a success. `socket` counts from 1. */
  protected abstract succeeded(name: string, socket: number): string;
  protected abstract send(payment: Payment): Promise<CallResult<Reply & { slotIndex?: number }>>;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.confirmBtn, () => this.confirm());
  }

  override initForm(title: string, equip: EquipData, slotIndex: number): Promise<void> {
    Object.assign(this, { equip, slotIndex });
    const { payments } = this;
    this.formTitleLabel.text = title;
    showItem(this.equipNode, equipEntry(equip));
    const owned = payments.findIndex(({ propID }) => heldCount(propID) > 0);
    this.selectIndex = owned >= 0 ? owned : payments.findIndex(({ type }) => type === COST_TYPE.MONEY);
    return follow(this, this.draw);
  }

  protected async draw(): Promise<void> {
    const { payments } = this;
    const records = payments.map(({ type, propID, count, cost }) =>
      propRecord(propID, this.currencies.includes(type) ? cost : count),
    );
    this.cells = await fillItems(this.paymentsNode, records, {
      onMake: (cell, i) => cell.addGridEvent(() => this.choose(i)),
    });
    this.fitPayments(payments.length);
    if (this.isValid) this.choose(this.selectIndex);
  }

  /** An operator may have more ways to pay than fit side by side. */
  private fitPayments(count: number): void {
    const { most, fit, left, step } = PAYMENTS;
    const scale = Math.min(1, fit / count);
    this.paymentsNode.setScale(scale);
    this.paymentsNode.x = left + (scale * most * step) / 2;
  }

  private choose(index: number): void {
    this.selectIndex = index;
    for (const [i, cell] of this.cells.entries())
      cell.updateItemStatus(cell.itemData, i === index ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
    const payment = this.payments[index];
    const price = payment && priceText(payment);
    const name = modelNameOf(this.equip.itemId);
    if (price && name) this.tipLabel.text = `${this.deed(name, this.slotIndex + 1)},${price}`;
  }

  /** Pays, and tells the result. The pop-up closes after a refusal as well. */
  private async confirm(): Promise<void> {
    const { equip } = this;
    const payment = this.payments[this.selectIndex];
    if (!payment) return;
    await request(this.confirmBtn, () => this.send(payment), {
      lost: null,
      granted: ({ slotIndex = 0 }) => baseTips.openView(this.succeeded(modelNameOf(equip.itemId), slotIndex + 1)),
    });
    if (this.isValid) this.close();
  }
}

function priceText({ type, propID, count, cost }: Payment): string {
  if (type !== COST_TYPE.PROP) return `花费${priceInWords({ costType: type, costValue: cost })}`;
  const prop = propNameOf(propID);
  return prop ? `消耗${count}个${prop}` : '';
}
