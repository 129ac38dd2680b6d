/** The pop-ups that spend something, each opened as "demo" would open it. */
import { onTestFinished } from 'vitest';
import { TRINKETS } from '../../../content/cast';
import { PROPS, type PropName } from '../../../content/tables/propIDs';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { equipServerData } from '../../../src/data/equipServerData';
import { propServerData } from '../../../src/data/propServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { COST_TYPE } from '../../../src/define';
import { BUY_TYPE, FormPath } from '../../../src/define/client';
import type { BuyCallBack } from '../../../src/form/tips/BuyTipForm';
import { openAs } from '../../play/openAs';

/**
 * PROPS keeps ids as hexadecimal text, while the forms and the player's props are keyed by number.
 * Use this wherever a number is needed; held passes the text on as it is.
 */
export const idOf = (name: PropName) => MathUtil.hex2int(PROPS[name]);
/** How many of a prop the player has, as far as the client knows. */
export const held = (name: PropName) => propServerData.getPropCountByID(PROPS[name]);
export const balance = (currency: number) => roleServerData.getRoleBaseValueById(currency);

/**
 * Sets the counts while the session is being opened. A count replaces what "demo" has of that
 * prop, so 0 clears it, and props that are not named keep their number.
 */
export const owning = (props: Partial<Record<PropName, number>>) =>
  openAs('demo', (player) => {
    for (const [name, count] of Object.entries(props)) player.props.set(idOf(name as PropName), count);
  });

/** Changes a row of a table, for client and stand-in alike, until the test ends. */
export function rewrite<T extends object>(row: T, fields: Partial<T>): void {
  // The copy is shallow. Pass a new object for a nested field, as a change made inside the old one
  // would not be undone.
  const earlier = { ...row };
  Object.assign(row, fields);
  // Also runs when the test fails, so later tests find the earlier values. It needs a running test
  // to attach to.
  onTestFinished(() => void Object.assign(row, earlier));
}

/**
 * Finds the ring unless told otherwise, and gives undefined once the player no longer has the
 * piece.
 */
export const ownedEquip = (modelID = TRINKETS.ring.modelID) =>
  equipServerData.getEquipDataList().find(({ itemId }) => itemId === MathUtil.hex2int(modelID));

/**
 * These return the promise of the opening, which the tests hand to me.finish. In buy the type
 * comes last, so a caller who wants another type must also fill the places for bound and callback,
 * if only with undefined.
 */
export const open = {
  buy: (name: PropName, most?: number, then?: BuyCallBack, type = BUY_TYPE.QUICK) =>
    formMgr.openFormPath(FormPath.BUY_TIP_FORM, type, COST_TYPE.MONEY, idOf(name), most, then),
  sell: (name: PropName) => formMgr.openFormPath(FormPath.SELL_TIP_FORM, '出售', idOf(name)),
  use: (name: PropName) => formMgr.openFormPath(FormPath.PROP_USE_FORM, '使用', idOf(name)),
  gift: (name: PropName) => formMgr.openFormPath(FormPath.GIFT_USE_FORM, '开启', idOf(name)),
  exchange: (name: PropName) => formMgr.openFormPath(FormPath.EXCHANGE_FORM, '兑换', idOf(name)),
  // The player must own the piece at this moment, since the form is given the owned record and not
  // an id.
  equip: (modelID?: string) => formMgr.openFormPath(FormPath.EQUIP_EXCHANGE_FORM, '兑换', ownedEquip(modelID)!),
};
