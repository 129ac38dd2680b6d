import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { heldCount, type ItemRecord, propRecord } from '../../data/items';
import { COST_TYPE, GAME_PROP_ID } from '../../define';
import { type BAG_MENU_INDEX, BUY_TYPE, FormPath } from '../../define/client';
import { perhapsInBag, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { logicClient } from '../../net/LogicClient';
import { roomOf } from './bagTabs';
import { propInfoOf } from './propKinds';

/** Opens a locked cell of a tab, or sells props that do so, at most as many as the tab can still take. */
export function buyCells(tab: BAG_MENU_INDEX): unknown {
  const { propID, maxCount, capacity, addCount } = roomOf(tab);
  return openCell(propID, (maxCount - capacity) / addCount);
}

/** Opens one more slot for the cards of a battle. */
export const buyBattleSlot = (): unknown => openCell(GAME_PROP_ID.BATTLE_SLOT, 1);

/** True while a cell that will soon be open still looks locked, so that the player doesn't pay for it twice. */
let isOpening = false;

/** Uses a prop that the player already has, perhaps since the page ended after he had paid. Sells some if he has none. */
function openCell(propID: string, most: number): unknown {
  if (isOpening) return slideTips.addTips('格子正在打开，稍等一下');
  if (heldCount(propID) > 0) return useAll([propRecord(propID)], '使用');
  const propsId = MathUtil.hex2int(propID);
  // Where the reply lists nothing, one was bought all the same.
  const buyGridCallBack = (bought: readonly ItemRecord[]) =>
    useAll(bought.length ? bought : [propRecord(propID)], '购买并使用', '已放进背包，暂时用不了：');
  return formMgr.openFormPath(FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, propsId, most, buyGridCallBack);
}

/** Uses the props, and tells what was done. Props that can't be used now stay in the bag. */
async function useAll(props: readonly ItemRecord[], deed: string, prefix?: string): Promise<void> {
  isOpening = true;
  try {
    for (const prop of props) await use(prop, deed, prefix);
  } finally {
    isOpening = false;
  }
}

function use(prop: ItemRecord, deed: string, prefix?: string): Promise<unknown> {
  const { propsId = 0, propsCount = 0 } = prop;
  const name = propInfoOf(prop)?.propName;
  return request(null, () => logicClient.ApiRequestUsePropData(propsId, propsCount), {
    as: 'toast',
    prefix,
    lost: perhapsInBag(name),
    granted: () => slideTips.addTips(`${deed}${propsCount}个${name ?? ''}`),
  });
}
