import { propNameOf } from '../../data/items';
import { COST_TYPE, DIST_COST_TYPE_NAME } from '../../define';
import type { Price } from '../../dialog/message';

/** The name of a currency. If it is a prop, the prop's name. */
export function currencyName({ costType, costPropID }: Omit<Price, 'costValue'>): string {
  const isProp = costType === COST_TYPE.PROP && costPropID;
  return isProp ? propNameOf(costPropID) : (DIST_COST_TYPE_NAME[costType] ?? '');
}

/** A price as text for a question, such as "50奶酪". */
export const priceInWords = (price: Price): string => `${price.costValue}${currencyName(price)}`;
