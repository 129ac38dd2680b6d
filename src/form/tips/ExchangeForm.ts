/*
 * Lets the player choose how many times to exchange one material for another, and sends that
 * count. The inherited picker handles the buttons and the count; this class supplies the limit
 * through `stock` and the text through `describe`. Both look up the exchange by `propsId`, so that
 * must be set before either is used.
 */
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { MaterialExchange } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { propInfoById, propNameOf } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { FormPath } from '../../define/client';
import { claiming } from '../../dialog/claim';
import { onRequest } from '../../dialog/request';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { CountPicker } from './item/CountPicker';

/** Exchanges one material for another. `propsId` is the material that the player wants to get. */
export class ExchangeForm extends CountPicker {
  static override prefabPath = FormPath.EXCHANGE_FORM;

  override loadForm(): void {
    super.loadForm();
    onRequest(this.sureBtn, () => this.onClickSureSellProp(), this.spending(claiming({ title: '兑换成功' })));
  }

  override initForm(title: string, propsId: number): void {
    this.pickOwned(title, propsId, 'one');
  }

  private get exchange(): MaterialExchange | undefined {
    return analysesPropConfig.getMaterialExchangeByID(MathUtil.dec2hex(this.propsId));
  }

  /**
   * Replaces the number held in the bag, since the limit here depends on the material to be paid.
   * Without a configured exchange it is 0, yet the picker still shows a count of 1.
   */
  protected override get stock(): number {
    return this.exchange ? mostExchanges(this.exchange) : 0;
  }

  protected override describe(): void {
    if (propInfoById(this.propsId)) this.updateMaterialExchange();
  }

  updateMaterialExchange(): void {
    const { exchange } = this;
    if (!exchange) {
      this.showDesc('配置文件未配置兑换');
      return;
    }
    const { propName, costPropID, costCount } = exchange;
    // `costCount` may be negative, and the text needs a positive amount: -10 at a count of 3 is
    // shown as 30.
    const cost = Math.abs(costCount * this.count);
    this.showDesc(`兑换${this.count}个物品${propName}消耗${propNameOf(costPropID)}x${cost}`);
  }

  onClickSureSellProp() {
    return logicClient.ApiRequestExchangePropData(this.propsId, this.count);
  }
}
register('ExchangeForm', ExchangeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EXCHANGE_FORM]: ExchangeForm;
  }
}

/**
 * The greatest count that can be chosen. It is rounded up, so the player may lack material for the last exchange; the
 * server then refuses.
 */
function mostExchanges({ costPropID, costCount, maxCount }: MaterialExchange): number {
  // A cost of 0 would make the division below yield Infinity, or NaN when nothing is owned.
  if (!costCount) return 0;
  // With 30 owned and a cost of -10 the quotient is -3, which becomes 3; a `maxCount` of 2 would
  // then lower it to 2.
  return Math.min(Math.abs(Math.ceil(ownedCount(costPropID) / costCount)), maxCount);
}
