import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { DIST_GRID_PROP } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

export const prop: Rows<'prop'> = {
  OpenChest: { spends: true },
  OpenGift: { spends: true },
  OpenSelectChest: { spends: true },
  RequestExchangePropData: { spends: true },
  RequestSellPropData: { spends: true },
  RequestUsePropData: {
    spends: true,
    // A cell that the prop has opened looks locked until then, and would be sold once more.
    tells: ({ propsId }) =>
      MathUtil.dec2hex(propsId) in DIST_GRID_PROP ? changeOf(() => activityServerData.getAwardData()) : changeOf(),
  },
};
