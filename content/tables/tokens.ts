/** Rows for the props that features bring along. */
import type { PropInfo } from '../../src/config/records/prop';
import { PROP_SUBTYPE, PROP_TYPE, TRADE_TYPE } from '../../src/define';

/** A prop with an icon of its own, which can be neither traded nor sold. */
export const boundProp = (
  propID: string,
  propName: string,
  propDesc: string,
  grade: number,
  subType: number = PROP_SUBTYPE.COMMON_TYPES,
): PropInfo => ({
  propID,
  icon: propID,
  propName,
  propDesc,
  grade,
  subType,
  propType: PROP_TYPE.PROP,
  trade: TRADE_TYPE.NON_TRADABLE,
  sellCount: 0,
});

/** A prop that is good for nothing but to be handed in somewhere. */
export const token = (propID: string, propName: string, propDesc: string, grade = 3): Record<string, PropInfo> => ({
  [propID]: boundProp(propID, propName, propDesc, grade),
});
