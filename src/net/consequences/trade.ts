import { gameServerData } from '../../data/gameServerData';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

/** Until the shop is known, it still seems to need what was just paid for. */
const buysForShop = { spends: true, tells: () => changeOf(() => gameServerData.getPersonalShopData()) } as const;

export const trade: Rows<'trade'> = {
  AddAcquisitionData: { spends: true },
  AddTradeGoodsData: { spends: false },
  BuyTradeGoodsData: { spends: true },
  BuyTradePrivateCount: buysForShop,
  CancelTradeGoodsData: { spends: false },
  DeleteAcquisitionData: { spends: false },
  RenewPersonalShop: buysForShop,
  SellAcquisitionGoods: { spends: true },
};
