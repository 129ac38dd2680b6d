import { propNameOf } from '../../data/items';
import { COST_TYPE, DIST_COST_TYPE_NAME } from '../../define';
import type { Price } from '../../dialog/message';

/** A price as text for a question, such as "50奶酪". If it is paid in props, the text has the prop's name. */
export function priceInWords({ costType, costValue, costPropID }: Price): string {
  const isProp = costType === COST_TYPE.PROP && costPropID;
  return `${costValue}${isProp ? propNameOf(costPropID) : (DIST_COST_TYPE_NAME[costType] ?? '')}`;
}
