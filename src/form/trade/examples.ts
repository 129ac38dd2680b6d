/*
 * Maps names to functions that open the trade screens in a chosen state. The plain entries open
 * the trade form on one tab and sub-page; the others also show a panel in it, or first look up a
 * shop, goods, a card or a prop and hand it to a pop-up. Nothing is opened or fetched until an
 * entry is called.
 */
import { isSellableCard, isSellableProp } from '../../config/tradeRules';
import { formMgr } from '../../core/formMgr';
import { cardServerData } from '../../data/cardServerData';
import { heldProps } from '../../data/propServerData';
import { roleServerData } from '../../data/roleServerData';
import { PERSONAL_SHOP_TYPE, TRADE_GOODS_TYPE } from '../../define';
import { FormPath, TRADE_TAB } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { logicClient } from '../../net/LogicClient';
import { AcquisitionGoodsItem } from './AcquisitionGoodsItem';
import { PersonalShopItem } from './PersonalShopItem';

const { MARKET, OWN_STALL, FRIENDS } = TRADE_TAB;
/**
 * Returns a function and not a promise, so building the table below opens no form.
 */
const page = (menu: TRADE_TAB, sub?: number) => () => formMgr.openFormPath(FormPath.TRADE_FORM, menu, sub);
/**
 * A missing reply becomes an empty list, so taking an element from it gives undefined instead of
 * throwing.
 */
const ownGoods = async () => (await logicClient.ApiGetTradeGoodsDataListByUin(roleServerData.getCurrentUin(), 1)) ?? [];

export default {
  TradeForm: page(MARKET, 1),
  'TradeForm.cards': page(MARKET, 2),
  'TradeForm.props': page(MARKET, 3),
  'TradeForm.sellCards': page(OWN_STALL, 1),
  'TradeForm.sellProps': page(OWN_STALL, 2),
  'TradeForm.ownShop': page(OWN_STALL, 3),
  'TradeForm.upgrade': async () =>
    (await (await page(OWN_STALL, 3)())?.panels.show(PersonalShopItem))?.updateSelectMenu(PERSONAL_SHOP_TYPE.FLAGSHIP),
  'TradeForm.log': page(OWN_STALL, 4),
  'TradeForm.friends': page(FRIENDS),
  'TradeForm.acquisition': async () =>
    (await (await page(MARKET, 2)())?.panels.show(AcquisitionGoodsItem))?.updateTradeGoodsList(TRADE_GOODS_TYPE.CARD),
  // Takes the last shop of the reply, so the player's server must list at least one. The `!` only
  // quiets the type checker and tests nothing at run time.
  RoleGoodsListForm: async () =>
    formMgr.openFormPath(FormPath.ROLE_GOODS_LIST_FORM, (await logicClient.ApiGetPersonalShopByGroup(0, 100))!.at(-1)!),
  // Takes the second of the player's own goods, so two must be on sale; the entry for deleting
  // needs only one.
  BuyTradeGoodsForm: async () => formMgr.openFormPath(FormPath.BUY_TRADE_GOODS_FORM, (await ownGoods())[1]!),
  DeleteTradeGoodsForm: async () => formMgr.openFormPath(FormPath.DELETE_TRADE_GOODS_FORM, (await ownGoods())[0]!),
  AddTradeGoodsForm: () => {
    // The list is a map, so its values are copied to an array before they can be filtered.
    const cards = [...cardServerData.getCardDataList().values()].filter(isSellableCard);
    return formMgr.openFormPath(FormPath.ADD_TRADE_GOODS_FORM, cards.find((card) => card.randAttr1)!);
  },
  'AddTradeGoodsForm.prop': () => {
    const prop = heldProps().find(({ propsId }) => isSellableProp(propsId))!;
    return formMgr.openFormPath(FormPath.ADD_TRADE_GOODS_FORM, prop);
  },
} satisfies Examples;
