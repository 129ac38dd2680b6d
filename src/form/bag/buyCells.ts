import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { COST_TYPE, GAME_PROP_ID } from '../../define';
import { type BAG_MENU_INDEX, BUY_TYPE, FormPath } from '../../define/constant';
import { logicClient } from '../../net/LogicClient';
import type { ItemRecord } from '../base/items';
import { request } from '../tips/request';
import { slideTips } from '../tips/slideTips';
import { roomOf } from './bagTabs';
import { propInfoOf } from './propKinds';

/** Offers the props that enlarge a tab, as many as it can still take. */
export function buyCells(tab: BAG_MENU_INDEX): unknown {
  const room = roomOf(tab);
  if (!room) return;
  const most = (room.maxCount - room.capacity) / room.addCount;
  const propsId = MathUtil.hex2int(room.propID);
  return formMgr.openFormPath(FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, propsId, most, buyGridCallBack);
}

/** Offers one more slot for the cards of a battle. */
export function buyBattleSlot(): unknown {
  const propsId = MathUtil.hex2int(GAME_PROP_ID.BATTLE_SLOT);
  return formMgr.openFormPath(FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, propsId, 1, buyGridCallBack);
}

/** Uses what was bought. What cannot be used now lies among the props, for later. */
async function buyGridCallBack(bought: readonly ItemRecord[]): Promise<void> {
  for (const prop of bought) {
    const { propsId = 0, propsCount = 0 } = prop;
    await request(null, () => logicClient.ApiRequestUsePropData(propsId, propsCount), {
      as: 'toast',
      prefix: '错误',
      lost: null,
      granted: () => slideTips.addTips(`购买并使用${propsCount}个${propInfoOf(prop)?.propName ?? ''}`),
    });
  }
}
