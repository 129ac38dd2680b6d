/*
 * Shows a piece of equipment next to the props it can be traded for, and sends the trade when the
 * player agrees. `initForm` looks up the exchange by the equipment's hex ID and keeps the
 * equipment, which the request reads later. The name and note describe the equipment, not the
 * prop.
 */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { MathUtil } from '../../core/mathUtil';
import { propInfoById } from '../../data/items';
import { DATA_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { claiming } from '../../dialog/claim';
import { onRequest } from '../../dialog/request';
import { type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { EquipData } from '../../protocols/records';
import { showItem } from '../base/PropGrid';
import { ItemDialog } from './item/ItemDialog';

/** Trades one piece of equipment for props. */
export class EquipExchangeForm extends ItemDialog {
  static override prefabPath = FormPath.EQUIP_EXCHANGE_FORM;
  override isAboutOne = true;

  equipNode!: Node;
  equipData: EquipData | null = null;

  override loadForm(): void {
    super.loadForm();
    onRequest(this.sureBtn, () => this.onClickSureSellProp(), this.spending(claiming({ title: '兑换成功' })));
  }

  override initForm(title: string, equip: EquipData): void {
    this.formTitleLabel!.text = title;
    this.equipData = equip;
    const equipID = MathUtil.dec2hex(equip.itemId);
    const exchange = analysesEquipConfig.getEquipExchangesById(equipID);
    // Without an exchange the ID and the count both fall to 0, and the description says that the
    // trade is impossible.
    const propsId = exchange ? MathUtil.hex2int(exchange.propID) : 0;
    const prop = propInfoById(propsId);
    if (!exchange) this.showDesc('该装备无法兑换');
    else if (prop) this.showDesc(`兑换装备后可获得${exchange.propCount}个${prop.propName}`);
    showItem(this.propNode!, { dataType: DATA_TYPE.PROP, propsId, propsCount: exchange?.propCount ?? 0 });
    // `dataType` follows the spread so that it holds whatever the equipment record carries.
    showItem(this.equipNode, { ...equip, dataType: DATA_TYPE.EQUIP });
    const model = analysesCardConfig.getModelInfoByID(equipID);
    this.showName(model?.modelName, model?.modelDesc);
  }

  onClickSureSellProp() {
    // `itemId` serves to look up the configuration, while the server is told the `uniqueId` of
    // this very piece. `initForm` must have set `equipData` before a tap.
    return logicClient.ApiRequestExchangeEquipData(this.equipData!.uniqueId);
  }
}
register('EquipEquipExchangeForm', EquipExchangeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EQUIP_EXCHANGE_FORM]: EquipExchangeForm;
  }
}
