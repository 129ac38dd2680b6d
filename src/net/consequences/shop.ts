import { analysesGameConfig } from '../../config/analysesGameConfig';
import { propRecord } from '../../data/items';
import type { Rows } from './consequence';

export const shop: Rows<'shop'> = {
  BuyShopProp: {
    spends: true,
    fills: ({ shopTypeIndex, propIndex, buyCount }) => ({
      arrBasePropList() {
        const offers = analysesGameConfig.getShopPropInfosByType(shopTypeIndex) ?? [];
        return offers
          .filter((offer) => offer.propIndex === propIndex)
          .map(({ propID, propCount = 1 }) => propRecord(propID, propCount * buyCount));
      },
    }),
  },
  RequestBuyPassMapCount: { spends: true },
};
