/*
 * Sells a chosen number of one prop and shows what the reply lists. The picker in the base class
 * supplies propsId and count: describe words the expected proceeds from them, and the sure button
 * sends them. After a granted request proceedsOf makes one list of the reply for the award pop-up.
 */
import { contentRecord, type ItemRecord, propInfoById, propNameOf } from '../../data/items';
import { COST_TYPE, DIST_COST_TYPE_NAME, GIFT_CONTENT_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { claiming } from '../../dialog/claim';
import { onRequest } from '../../dialog/request';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { Whole } from '../../protocols/calls';
import { CountPicker } from './item/CountPicker';

/** Sells props of the bag, for coins or for another prop. */
export class SellTipForm extends CountPicker {
  static override prefabPath = FormPath.SELL_TIP_FORM;

  override loadForm(): void {
    super.loadForm();
    onRequest(
      this.sureBtn,
      () => logicClient.ApiRequestSellPropData(this.propsId, this.count),
      this.spending(claiming({ title: '出售成功', awards: proceedsOf })),
    );
  }

  override initForm(title: string, propsId: number): void {
    this.pickOwned(title, propsId, 'all');
  }

  protected override describe(): void {
    this.updateSellValue();
  }

  updateSellValue(): void {
    const info = propInfoById(this.propsId);
    if (!info) return;
    // With a sellCount of 50 and a count of 3 the total is 150. A missing sellCount gives 0, and
    // so the text that no sale is configured.
    const total = (info.sellCount ?? 0) * this.count;
    // A missing sellId becomes NaN, which is not above 0, so the price is then named in coins.
    const sellId = Number(info.sellId);
    const paidIn = sellId > 0 ? propNameOf(sellId) : DIST_COST_TYPE_NAME[COST_TYPE.COIN];
    this.showDesc(total > 0 ? `出售${this.count}个物品${info.propName}获得${paidIn}${total}` : '配置文件未配置出售id');
  }
}
register('SellTipForm', SellTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SELL_TIP_FORM]: SellTipForm;
  }
}

/**
 * The reply keeps currencies apart from props, as a map whose keys are strings. Each entry becomes
 * an item record with a numeric id, placed after the props.
 */
function proceedsOf(res: Whole<'logic/prop/RequestSellPropData'>): ItemRecord[] {
  const currencies = Object.entries(res.distRoleBaseValues).map(([baseId, value]) =>
    contentRecord({
      giftContentType: GIFT_CONTENT_TYPE.CURRENCY,
      baseId: Number(baseId),
      value,
      probability: 0,
      notice: 0,
    }),
  );
  return [...res.arrBasePropList, ...currencies];
}
