import { analysesGameConfig } from '../../config/analysesGameConfig';
import { heldCount, propRecord } from '../../data/items';
import { DIST_GRID_PROP } from '../../define';
import type { Req } from '../../protocols';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

const offersOf = ({ shopTypeIndex, propIndex }: Req<'logic/shop/BuyShopProp'>) =>
  (analysesGameConfig.getShopPropInfosByType(shopTypeIndex) ?? []).filter((offer) => offer.propIndex === propIndex);

export const shop: Rows<'shop'> = {
  BuyShopProp: {
    spends: true,
    // Props that add cells are of no use beyond a number: until the new one is in the bag, one too many could be bought.
    tells: (request) =>
      changeOf(...offersOf(request).flatMap(({ propID }) => (propID in DIST_GRID_PROP ? () => heldCount(propID) : []))),
    fills: (request) => ({
      arrBasePropList: () =>
        offersOf(request).map(({ propID, propCount = 1 }) => propRecord(propID, propCount * request.buyCount)),
    }),
  },
  RequestBuyPassMapCount: { spends: true },
};
