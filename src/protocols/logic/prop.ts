/*
 * Defines the calls that open, use, exchange and sell props. Opening a chest or gift replies with
 * a list of items, exchanging and selling with the shared `awards`.
 */
import type { GiftContent } from '../../config/records/prop';
import { awards, code } from '../fields';
import { AwardItemData } from '../records';
import { any, api, f, list, mapByNumber, num, opt } from '../schema';

/**
 * `giftDataInfo` has the type `GiftContent` for the compiler only; in the schema it is `any`, so a
 * wrong shape is not described there as an error.
 */
export const prop = {
  OpenChest: api(387, [f('chestId', num), f('useCount', num)], [code, opt('arrGiftDataList', list(AwardItemData))]),
  OpenGift: api(388, [f('giftId', num), f('useCount', num)], [code, opt('arrGiftDataList', list(AwardItemData))]),
  OpenSelectChest: api(
    520,
    [f('chestId', num), f('giftDataInfo', any<GiftContent>())],
    [code, opt('arrGiftDataList', list(AwardItemData))],
  ),
  RequestExchangePropData: api(389, [f('propsId', num), f('exchangeCount', num)], [code, awards]),
  RequestSellPropData: api(
    390,
    [f('propsId', num), f('sellCount', num)],
    [code, awards, opt('distRoleBaseValues', mapByNumber(num))],
  ),
  RequestUsePropData: api(391, [f('propsId', num), f('useCount', num)], [code]),
};
