import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { type ItemRecord, propNameOf, propRecord } from '../../data/items';
import { COST_TYPE, GAME_PROP_ID } from '../../define';
import { type BAG_MENU_INDEX, BUY_TYPE, FormPath } from '../../define/client';
import { perhapsInBag, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { logicClient } from '../../net/LogicClient';
import { mostOfUse } from '../base/bagRoom';
import { roomOf } from './bagTabs';

/** Sells props that open locked cells of a tab, at most as many as the tab can still take, and uses them. */
export function buyCells(tab: BAG_MENU_INDEX): unknown {
  const { propID } = roomOf(tab);
  return sell(propID, mostOfUse(propID));
}

/** Sells and opens one more slot for the cards of a battle. */
export const buyBattleSlot = (): unknown => sell(GAME_PROP_ID.BATTLE_SLOT, 1);

function sell(propID: string, most: number): unknown {
  const buyGridCallBack = async (bought: readonly ItemRecord[]) => {
    // Where the reply lists nothing, one was bought all the same.
    for (const prop of bought.length ? bought : [propRecord(propID)]) await use(prop);
  };
  const propsId = MathUtil.hex2int(propID);
  return formMgr.openFormPath(FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, propsId, most, buyGridCallBack);
}

function use(prop: ItemRecord): Promise<unknown> {
  const { propsId = 0, propsCount = 0 } = prop;
  const name = propNameOf(propsId);
  return request(null, () => logicClient.ApiRequestUsePropData(propsId, propsCount), {
    as: 'toast',
    prefix: '错误',
    lost: perhapsInBag(name),
    granted: () => slideTips.addTips(`购买并使用${propsCount}个${name}`),
  });
}
