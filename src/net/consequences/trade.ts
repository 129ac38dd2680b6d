import { gameServerData } from '../../data/gameServerData';
import type { PersonalShop } from '../../protocols/records';
import { loadOwnShop } from '../playerLoading';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

/** What the player trades is counted in his shop. After a refusal, too, somebody else may have bought the goods. */
const trades = {
  untold: ['NotifyUpdatePersonalShop'],
  fetches: () => loadOwnShop,
  inDoubt: () => loadOwnShop,
} as const;

interface ShopReply {
  personalShop?: PersonalShop;
}
const buysForShop = {
  spends: true,
  // Until the shop is known, it still seems to need what was just paid for.
  tells: () => changeOf(() => gameServerData.getPersonalShopData()),
  unsaid: ['personalShop'],
  untold: ['NotifyUpdatePersonalShop'],
  learns(_request: unknown, { personalShop }: ShopReply) {
    if (personalShop) gameServerData.setPersonalShopData(personalShop);
  },
  // Also after a reply that holds the shop: one that comes late holds it as it was before the purchases since.
  fetches: () => loadOwnShop,
  inDoubt: () => loadOwnShop,
} as const;

export const trade: Rows<'trade'> = {
  AddAcquisitionData: { spends: true },
  AddTradeGoodsData: {
    ...trades,
    spends: false,
    fills: ({ tradeGoodsData }) => ({ tradeGoodsData: () => tradeGoodsData }),
  },
  BuyTradeGoodsData: {
    ...trades,
    spends: true,
    fills: ({ tradeGoodsData }) => ({ tradeGoodsData: () => tradeGoodsData }),
  },
  BuyTradePrivateCount: buysForShop,
  CancelTradeGoodsData: { ...trades, spends: false },
  DeleteAcquisitionData: { spends: false },
  RenewPersonalShop: buysForShop,
  SellAcquisitionGoods: { spends: true },
};
