import { onTap } from '../../components/base';
import { contentRecord, currencyRecord, type ItemRecord, propInfoById, propNameOf, propRecord } from '../../data/items';
import { COST_TYPE, DIST_COST_TYPE_NAME, GIFT_CONTENT_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { claiming } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { Res } from '../../protocols';
import { CountPicker } from './item/CountPicker';

type SaleReply = Res<'logic/prop/RequestSellPropData'>;

/** Sells props of the bag, for coins or for another prop. */
export class SellTipForm extends CountPicker {
  static override prefabPath = FormPath.SELL_TIP_FORM;

  override loadForm(): void {
    super.loadForm();
    onTap(this.sureBtn, () => {
      const { expected } = this;
      // A server need not list what the player has been promised.
      const awards = (res: SaleReply) => (proceedsOf(res).length ? proceedsOf(res) : expected);
      const rules = this.spending(claiming({ title: '出售成功', awards }));
      return request(this.sureBtn, () => this.onClickSureSellProp(), rules);
    });
  }

  override initForm(title: string, propsId: number): void {
    this.pickOwned(title, propsId, 'all');
  }

  protected override describe(): void {
    this.updateSellValue();
  }

  /** What the chosen number is sold for. */
  private get expected(): ItemRecord[] {
    const { sellId, sellCount = 0 } = propInfoById(this.propsId) ?? {};
    const total = sellCount * this.count;
    if (total <= 0) return [];
    return [Number(sellId) > 0 ? propRecord(sellId!, total) : currencyRecord(COST_TYPE.COIN, total)];
  }

  updateSellValue(): void {
    const info = propInfoById(this.propsId);
    if (!info) return;
    const total = (info.sellCount ?? 0) * this.count;
    const sellId = Number(info.sellId);
    const paidIn = sellId > 0 ? propNameOf(sellId) : DIST_COST_TYPE_NAME[COST_TYPE.COIN];
    this.showDesc(total > 0 ? `出售${this.count}个物品${info.propName}获得${paidIn}${total}` : '配置文件未配置出售id');
  }

  onClickSureSellProp() {
    return logicClient.ApiRequestSellPropData(this.propsId, this.count);
  }
}
register('SellTipForm', SellTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SELL_TIP_FORM]: SellTipForm;
  }
}

function proceedsOf(res: SaleReply): ItemRecord[] {
  const currencies = Object.entries(res.distRoleBaseValues ?? {}).map(([baseId, value]) =>
    contentRecord({
      giftContentType: GIFT_CONTENT_TYPE.CURRENCY,
      baseId: Number(baseId),
      value,
      probability: 0,
      notice: 0,
    }),
  );
  return [...(res.arrBasePropList ?? []), ...currencies];
}
