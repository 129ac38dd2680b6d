import { analysesGameConfig } from '../../config/analysesGameConfig';
import { heldCount } from '../../data/items';
import { DIST_GRID_PROP, SHOP_TYPE_INDEX } from '../../define';
import type { Req } from '../../protocols';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

/**
 * Props that add cells are of no use beyond a number: until the bag holds the new one, one too many could be bought. Those of
 * the quick shop are used at once.
 */
function limitedProps({ shopTypeIndex, propIndex }: Req<'logic/shop/BuyShopProp'>): string[] {
  if (shopTypeIndex === SHOP_TYPE_INDEX.QUICK) return [];
  const offers = analysesGameConfig.getShopPropInfosByType(shopTypeIndex) ?? [];
  return offers
    .filter((offer) => offer.propIndex === propIndex && offer.propID in DIST_GRID_PROP)
    .map(({ propID }) => propID);
}

export const shop: Rows<'shop'> = {
  BuyShopProp: {
    spends: true,
    tells: (request) => changeOf(...limitedProps(request).map((propID) => () => heldCount(propID))),
  },
  RequestBuyPassMapCount: { spends: true },
};
