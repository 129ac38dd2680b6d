/*
 * Defines the calls of the market: offering, buying, cancelling and searching goods, and looking
 * after personal shops. Offering and buying send the whole `TradeGoodsData` record and can get one
 * back, while cancelling needs only its `uniqueId`.
 */
import { code } from '../fields';
import { PersonalShop, RoomRoleData, SearchTradeGoods, TradeGoodsData, TradeLogData } from '../records';
import { api, f, list, num, opt, text } from '../schema';

/**
 * Buying private slots and renewing a shop both can return the `PersonalShop`, so the caller can
 * replace its copy. `GetPersonalShopByGroup` fetches a part of the shops, from `startIndex` to
 * `endIndex`. A search has two separate result lists, and private goods are not marked in the
 * first one.
 */
export const trade = {
  AddAcquisitionData: api(523, [], [code]),
  AddTradeGoodsData: api(416, [f('tradeGoodsData', TradeGoodsData)], [code, opt('tradeGoodsData', TradeGoodsData)]),
  BuyTradeGoodsData: api(417, [f('tradeGoodsData', TradeGoodsData)], [code, opt('tradeGoodsData', TradeGoodsData)]),
  BuyTradePrivateCount: api(418, [f('privateCount', num)], [code, opt('personalShop', PersonalShop)]),
  CancelTradeGoodsData: api(419, [f('uniqueId', text)], [code]),
  DeleteAcquisitionData: api(524, [], [code]),
  GetAcquisitionDataList: api(525, [], [code]),
  GetFriendTradeDataList: api(420, [], [code, opt('arrRoomRoleData', list(RoomRoleData))]),
  GetPersonalShopByGroup: api(
    421,
    [f('startIndex', num), f('endIndex', num)],
    [code, opt('arrPersonalShopList', list(PersonalShop))],
  ),
  GetPersonalShopByUin: api(422, [f('roleUin', num)], [code, opt('personalShop', PersonalShop)]),
  GetTradeGoodsDataListByUin: api(
    423,
    [f('roleUin', num), f('logicGroupId', num)],
    [code, opt('arrTradeGoodsDataList', list(TradeGoodsData))],
  ),
  GetTradeLogListByUin: api(424, [], [code, opt('arrTradeLogList', list(TradeLogData))]),
  RenewPersonalShop: api(425, [f('shopType', num)], [code, opt('personalShop', PersonalShop)]),
  SearchTradeGoodsDataList: api(
    426,
    [f('searchTradeGoods', SearchTradeGoods)],
    [code, opt('arrTradeGoodsDataList', list(TradeGoodsData)), opt('arrPrivateTradeGoodsList', list(TradeGoodsData))],
  ),
  SellAcquisitionGoods: api(526, [], [code]),
};
