import type { ShopPropInfo } from '../../src/config/records/game';

type Offer = Pick<ShopPropInfo, 'propID' | 'costCurrency'> & Partial<ShopPropInfo>;

/** The goods of one shop, numbered as they stand: by default one at a time, for everybody. */
export const shopRows = (offers: readonly Offer[]): ShopPropInfo[] =>
  offers.map((offer, i) => ({ maxBuyCount: 1, distVerifyType: {}, ...offer, propIndex: i + 1, sort: i + 1 }));
