import { MathUtil } from '../core/mathUtil';
import { DIST_CURRENCY_PROP } from '../define';
import { propServerData } from './propServerData';
import { roleValue } from './roleServerData';

/** How much he has of what something takes: an operator's tables may name a currency there, as they do among prizes. */
export function ownedCount(id: number | string): number {
  const propID = typeof id === 'number' ? MathUtil.dec2hex(id) : id;
  const currency = DIST_CURRENCY_PROP[propID];
  return currency ? roleValue(currency.baseId) : propServerData.getPropCountByID(propID);
}
