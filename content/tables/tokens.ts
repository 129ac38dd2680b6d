/** Props that are good for nothing but to be handed in somewhere. */
import type { PropInfo } from '../../src/config/records/prop';
import { PROP_SUBTYPE, PROP_TYPE, TRADE_TYPE } from '../../src/define';

export const token = (propID: string, propName: string, propDesc: string, grade = 3): Record<string, PropInfo> => ({
  [propID]: {
    ...{ propID, icon: propID, propName, propDesc, grade, sellCount: 0 },
    ...{ propType: PROP_TYPE.PROP, subType: PROP_SUBTYPE.COMMON_TYPES, trade: TRADE_TYPE.NON_TRADABLE },
  },
});
