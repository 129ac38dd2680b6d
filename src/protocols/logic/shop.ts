/*
 * Defines the purchase of shop props, which replies with `awards`, and of map passes, which does
 * not.
 */
import { awards, code } from '../fields';
import { api, f, num } from '../schema';

export const shop = {
  BuyShopProp: api(412, [f('shopTypeIndex', num), f('propIndex', num), f('buyCount', num)], [code, awards]),
  RequestBuyPassMapCount: api(413, [f('mapType', num), f('buyCount', num)], [code]),
};
