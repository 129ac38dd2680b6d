/*
 * Gives the gallery ways to open the shop at a given tab, and the award form with a sample tier.
 * The entries are functions, so nothing opens until one is called.
 */
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { formMgr } from '../../core/formMgr';
import { SHOP_TYPE_INDEX } from '../../define';
import { FormPath, MONTH_CARD_TAB, RECHARGE_TAB } from '../../define/client';
import type { Examples } from '../../gallery/examples';

/**
 * Returns a function and doesn't open the form itself, so the table below can be built without
 * side effects.
 */
const tab = (menuIndex: number) => () => formMgr.openFormPath(FormPath.SHOP_FROM, menuIndex);

export default {
  ShopForm: tab(SHOP_TYPE_INDEX.PROP),
  'ShopForm.cards': tab(SHOP_TYPE_INDEX.CARD),
  'ShopForm.weapons': tab(SHOP_TYPE_INDEX.EQUIP),
  'ShopForm.recharge': tab(RECHARGE_TAB),
  'ShopForm.monthCards': tab(MONTH_CARD_TAB),
  'ShopForm.cardShop': tab(SHOP_TYPE_INDEX.MOUTH_CARD),
  'ShopForm.groupBuy': tab(SHOP_TYPE_INDEX.FULL_GROUP_BUY),
  // Uses the second tier of list 1, so the tables have to hold at least two tiers there.
  RechargeAwardFrom: () =>
    formMgr.openFormPath(FormPath.RECHARGE_AWARD_FORM, analysesRoleConfig.getRechargeInfosById(1)![1]!),
} satisfies Examples;
