import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { COST_TYPE, GAME_PROP_ID } from '../../define';
import { type BAG_MENU_INDEX, BUY_TYPE, FormPath } from '../../define/constant';
import { logicClient } from '../../net/LogicClient';
import type { ItemRecord } from '../base/items';
import { perhapsInBag, request } from '../tips/request';
import { slideTips } from '../tips/slideTips';
import { roomOf } from './bagTabs';
import { propInfoOf } from './propKinds';

/** Sells props that add cells to a tab, at most as many as the tab can still take. */
export function buyCells(tab: BAG_MENU_INDEX): unknown {
  const room = roomOf(tab);
  if (!room) return;
  const most = (room.maxCount - room.capacity) / room.addCount;
  const propsId = MathUtil.hex2int(room.propID);
  return offer(propsId, most);
}

/** Sells one more slot for the cards of a battle. */
export function buyBattleSlot(): unknown {
  return offer(MathUtil.hex2int(GAME_PROP_ID.BATTLE_SLOT), 1);
}

/** True while a cell that was just bought still looks locked, so that the player doesn't buy it twice. */
let isOpening = false;

function offer(propsId: number, most: number): unknown {
  if (isOpening) return slideTips.addTips('刚买的格子正在打开，稍等一下');
  return formMgr.openFormPath(FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, propsId, most, buyGridCallBack);
}

async function buyGridCallBack(bought: readonly ItemRecord[]): Promise<void> {
  isOpening = true;
  await useAll(bought).finally(() => {
    isOpening = false;
  });
}

/** Uses the bought props. Props that can't be used now stay in the bag. */
async function useAll(bought: readonly ItemRecord[]): Promise<void> {
  for (const prop of bought) {
    const { propsId = 0, propsCount = 0 } = prop;
    await request(null, () => logicClient.ApiRequestUsePropData(propsId, propsCount), {
      as: 'toast',
      prefix: '已放进背包，暂时用不了：',
      lost: perhapsInBag(propInfoOf(prop)?.propName),
      granted: () => slideTips.addTips(`购买并使用${propsCount}个${propInfoOf(prop)?.propName ?? ''}`),
    });
  }
}
