import { COST_TYPE, DIST_COST_TYPE_NAME } from '../../define';
import type { Price } from '../tips/message';
import { propNameOf } from './items';

/** As a question says it: "50奶酪". What is paid in props has their name. */
export function priceInWords({ costType, costValue, costPropID }: Price): string {
  const isProp = costType === COST_TYPE.PROP && costPropID;
  return `${costValue}${isProp ? propNameOf(costPropID) : (DIST_COST_TYPE_NAME[costType] ?? '')}`;
}
