import type { ActivityAwardInfo } from '../../config/records/activity';
import { MathUtil } from '../../core/mathUtil';
import { type PropRecord, propNameOf, splitOffer } from '../../data/items';
import { COST_TYPE, DIST_COST_TYPE_NAME, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import type { Price } from '../../dialog/message';

/** The name of a currency. If it is a prop, the prop's name. */
export function currencyName({ costType, costPropID }: Omit<Price, 'costValue'>): string {
  const isProp = costType === COST_TYPE.PROP && costPropID;
  return isProp ? propNameOf(costPropID) : (DIST_COST_TYPE_NAME[costType] ?? '');
}

/** A price as text for a question, such as "50奶酪". */
export const priceInWords = (price: Price): string => `${price.costValue}${currencyName(price)}`;

/** The same in a list, such as "奶酪x50". */
export const priceWithCount = (price: Price): string => `${currencyName(price)}x${price.costValue}`;

export const priceInProps = ({ propsId, propsCount }: PropRecord): Price => ({
  costType: COST_TYPE.PROP,
  costValue: propsCount,
  costPropID: MathUtil.dec2hex(propsId),
});

/** All that an activity's entry takes. An operator may ask for a currency besides the props of an exchange. */
export function pricesOf({ verifyAwardValues: values, arrAwardPropInfoList: props }: ActivityAwardInfo): Price[] {
  const { [KEY.COST_TYPE]: costType = 0, [KEY.COST_VALUE]: costValue = 0 } = values;
  const isPaid = costType > 0 && costType !== COST_TYPE.PROP && costValue > 0;
  return [...splitOffer(props).costs.map(priceInProps), ...(isPaid ? [{ costType, costValue }] : [])];
}
