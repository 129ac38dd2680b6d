import { analysesGameConfig } from '../../config/analysesGameConfig';
import { heldCount } from '../../data/items';
import { DIST_GRID_PROP, SHOP_TYPE_INDEX } from '../../define';
import type { Req } from '../../protocols';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

const offersOf = ({ shopTypeIndex, propIndex }: Req<'logic/shop/BuyShopProp'>) =>
  (analysesGameConfig.getShopPropInfosByType(shopTypeIndex) ?? []).filter((offer) => offer.propIndex === propIndex);

/**
 * Props that add cells are of no use beyond a number: until the bag holds the new one, one too many could be bought. Those of
 * the quick shop are used at once.
 */
const limitedProps = (request: Req<'logic/shop/BuyShopProp'>): string[] =>
  request.shopTypeIndex === SHOP_TYPE_INDEX.QUICK
    ? []
    : offersOf(request).flatMap(({ propID }) => (propID in DIST_GRID_PROP ? propID : []));

export const shop: Rows<'shop'> = {
  BuyShopProp: {
    spends: true,
    tells: (request) => changeOf(...limitedProps(request).map((propID) => () => heldCount(propID))),
  },
  RequestBuyPassMapCount: { spends: true },
};
