import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { currencyRecord, propInfoById, propRecord } from '../../data/items';
import { COST_TYPE, DIST_GRID_PROP } from '../../define';
import type { AwardItemData } from '../../protocols/records';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

/** What the tables promise for props that are sold: coins, or another prop. */
function proceedsOf(propsId: number, count: number): AwardItemData[] {
  const { sellId, sellCount = 0 } = propInfoById(propsId) ?? {};
  const total = sellCount * count;
  if (total <= 0) return [];
  return [Number(sellId) > 0 ? propRecord(sellId!, total) : currencyRecord(COST_TYPE.COIN, total)];
}

export const prop: Rows<'prop'> = {
  OpenChest: { spends: true },
  OpenGift: { spends: true, sideBySide: true },
  OpenSelectChest: { spends: true },
  RequestExchangePropData: { spends: true },
  RequestSellPropData: {
    spends: true,
    fills: ({ propsId, sellCount }) => ({
      arrBasePropList: ({ distRoleBaseValues }) =>
        Object.keys(distRoleBaseValues).length ? [] : proceedsOf(propsId, sellCount),
    }),
  },
  RequestUsePropData: {
    spends: true,
    sideBySide: true,
    // A cell that the prop has opened looks locked until then, and would be sold once more.
    tells: ({ propsId }) =>
      MathUtil.dec2hex(propsId) in DIST_GRID_PROP ? changeOf(() => activityServerData.getAwardData()) : changeOf(),
  },
};
