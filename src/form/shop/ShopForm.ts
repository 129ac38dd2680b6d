/*
 * Runs the shop's window. Opening the form and tapping the menu both end in `updateSelectMenu`,
 * which marks the tab, sets the texts and shows goods from the tables, a panel, or both. The
 * privilege text and the purchase take the chosen tab from `slideMenu.selectIndex`, as the form
 * keeps no copy of it. `loadForm` has to finish first, since it creates the menu, the list and the
 * panel host that the other methods use. Between tab changes, `update` renews the privilege text.
 */
import { BaseForm, fillSlots, follow, hide, PanelHost, playTap, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { SlideMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { ShopPropInfo } from '../../config/records/game';
import { goodsOf } from '../../config/shopShelves';
import { baseData } from '../../data/baseData';
import { guideData } from '../../data/guide';
import { ROLE_PRIVILEGE_TYPE, SHOP_TYPE_INDEX, SHOP_VERIFY_TYPE } from '../../define';
import { FormPath, MONTH_CARD_TAB, RECHARGE_TAB } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { offerGoods } from '../base/offerGoods';
import { discountText, privilege, timeLeft } from '../base/privilege';
import { ShopGrid } from '../base/ShopGrid';
import { BigShopGrid } from './BigShopGrid';
import { FullGroupBuyItem } from './FullGroupBuyItem';
import { MonthCardItem } from './MonthCardItem';
import { ShopRecharge } from './ShopRecharge';

const { FULL_GROUP_BUY, MOUTH_CARD } = SHOP_TYPE_INDEX;

/**
 * Tabs with a panel of their own. The panel's init method runs on what `show` returns, and is
 * skipped when that is nothing. A tab that isn't a key here gets no panel.
 */
const PANELS: Partial<Record<number, (panels: PanelHost) => Promise<unknown>>> = {
  [RECHARGE_TAB]: async (panels) => (await panels.show(ShopRecharge))?.initShopRecharge(),
  [MONTH_CARD_TAB]: async (panels) => (await panels.show(MonthCardItem))?.initMouthCard(),
  [FULL_GROUP_BUY]: async (panels) => (await panels.show(FullGroupBuyItem))?.initFullGroupBuy(),
};

/** A tab with up to this many goods shows them as large cards, and not as a list. */
export const FEW = 3;

const tabs = () => analysesConfig.getFormMenuLabelByType('shop') ?? [];
/**
 * A function and not a constant, so that each use asks for the discount of that moment.
 */
const discount = () => privilege(ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT);

/**
 * The shop: ingots and month cards for real money, goods for the game's currencies, and the group buy, which is a sale
 * with one stock for all players.
 */
export class ShopForm extends BaseForm {
  static override prefabPath = FormPath.SHOP_FROM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  slideMenuNode!: Node;
  panelNode!: Node;
  propsScrollViewNode!: Node;
  shelfNode!: Node;
  fewNode!: Node;
  privilegeNode!: Node;
  privilegeLabel!: Label;
  shopDescLabel!: Label;
  slideMenu!: SlideMenu;
  panels!: PanelHost;
  propsScrollList!: ScrollList<ShopPropInfo | null>;
  /**
   * Time added up from `dt` since the privilege text was last drawn.
   */
  private sinceRefresh = 0;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.panels = new PanelHost(this.panelNode);
    this.slideMenu = this.slideMenuNode.getComponent(SlideMenu)!;
    // The list and the menu are set up side by side. Just the list's result is kept, because the
    // menu component was fetched above.
    [this.propsScrollList] = await Promise.all([
      setUpList(this.propsScrollViewNode, ShopGrid, {
        colCount: 3,
        itemSpaceX: 2,
        itemSpaceY: 5,
        callBack: (cell, goods) => this.onClickShopGridEvent(goods, cell.buyBtn),
      }),
      this.slideMenu.init({
        rowSpaceY: 2,
        subSpaceY: 1,
        arrMenuLabelInfoList: tabs(),
        callBack: (menuIndex, subMenuIndex) => this.onClickSlideMenuGrid(menuIndex, subMenuIndex),
      }),
    ]);
  }

  /**
   * Without arguments the shop opens at the group buy. The guide is hidden after the tab's goods
   * and panel are in place.
   */
  override async initForm(menuIndex: number = FULL_GROUP_BUY, subMenuIndex = 0): Promise<void> {
    await this.updateSelectMenu(menuIndex, subMenuIndex);
    guideData.hide();
  }

  override update(dt: number): void {
    this.sinceRefresh += dt;
    // The bubble shows a remaining time, so it is redrawn whenever `dt` has added up to 1. With
    // 0.25 per call, that is at each fourth call.
    if (this.sinceRefresh >= 1) this.updateUpgradePrivilege();
  }

  onClickSlideMenuGrid(menuIndex: number, subMenuIndex = -1): Promise<void> {
    playTap();
    return this.updateSelectMenu(menuIndex, subMenuIndex);
  }

  /**
   * Switches to a tab. The menu is marked first, because `draw` reads the chosen tab from it.
   * Goods, texts and panel are then prepared side by side, and the promise ends when all three are
   * done.
   */
  async updateSelectMenu(menuIndex: number, subMenuIndex: number): Promise<void> {
    this.slideMenu.updateMenuStatus(menuIndex, subMenuIndex);
    this.privilegeNode.active = menuIndex !== RECHARGE_TAB && menuIndex !== MONTH_CARD_TAB;
    this.shopDescLabel.text = menuIndex === MOUTH_CARD ? cardShopTerms() : '';
    const filter = this.findMenuLabelType(menuIndex, subMenuIndex);
    // The last tab's panel has to go before the new content comes, or it would stay on top of a
    // tab that has only goods.
    this.panels.hide();
    // Without a filter the tab has no goods to show, so both the list and the shelf are hidden.
    const goods = filter ? this.showGoods(goodsOf(menuIndex, filter)) : hide(this.propsScrollViewNode, this.shelfNode);
    await Promise.all([goods, follow(this, this.draw), PANELS[menuIndex]?.(this.panels)]);
  }

  /** Shows up to `FEW` goods as large cards on a shelf, and more of them as a list. */
  private async showGoods(goods: ShopPropInfo[]): Promise<void> {
    // With `FEW` at 3, one to three goods go on the shelf and four or more go into the list. An
    // empty tab also uses the list.
    const isFew = goods.length > 0 && goods.length <= FEW;
    setShown(isFew, this.shelfNode);
    setShown(!isFew, this.propsScrollViewNode);
    // The list gets the goods even while it is hidden, so it doesn't keep those of an earlier tab.
    this.propsScrollList.updateListData(goods);
    if (!isFew) return;
    // The tap handler takes the goods from the event and not from this call, so it stays right if
    // the cell shows other goods later.
    await fillSlots(this.fewNode, BigShopGrid, goods, {
      onMake: (cell) =>
        cell.addGridEvent((_cell, offer) => this.onClickShopGridEvent(offer as ShopPropInfo, cell.buyBtn)),
    });
  }

  private draw(): void {
    this.updateUpgradePrivilege();
    this.updateSubMenuRedDot();
  }

  /**
   * Searches the sub menus of all tabs for the one where both indices match, and returns the
   * filter by which `goodsOf` picks the goods. The result is undefined when no sub menu matches.
   */
  findMenuLabelType(menuIndex: number, subMenuIndex: number): Record<number, unknown> | undefined {
    return tabs()
      .flatMap((tab) => tab.arrSubMenuLabelList ?? [])
      .find((sub) => sub.menuIndex === menuIndex && sub.subMenuIndex === subMenuIndex)?.distMenuVerifyType;
  }

  updateUpgradePrivilege(): void {
    // Reset here and not in `update`, so that a redraw through `draw` also starts the count anew.
    this.sinceRefresh = 0;
    const now = discount();
    const line =
      now.value > 0 ? `商城元宝${discountText(now)}\n剩余:${timeLeft(now)}` : '使用商城元宝\n特权道具,可获得\n折扣优惠';
    // On the group buy's tab a fixed text takes the place of the discount line, even while a
    // discount runs.
    const isGroupBuy = this.slideMenu.selectIndex === FULL_GROUP_BUY;
    this.privilegeLabel.text = isGroupBuy ? '超值礼包超值优惠,不再参与商城折扣活动' : line;
  }

  updateSubMenuRedDot(): void {
    this.slideMenu.showRedDots(baseData.dottedPlaces(FormPath.SHOP_FROM));
  }

  /**
   * Offers one piece of the goods, from a list cell or a large card. The tab is read at the tap,
   * so the request still names the right shop if the player changes tabs before he confirms.
   */
  onClickShopGridEvent(goods: ShopPropInfo, button: Button): void {
    const { propID, propIndex, costCurrency } = goods;
    const shopType = this.slideMenu.selectIndex;
    offerGoods(button, {
      propID,
      // A function, so that the price can be worked out again with the discount of that moment. A
      // discount value of 0 means that there is none, and `|| 1` then keeps the full price instead
      // of making the goods free. Fractions are rounded up: 15 at 0.9 is 13.5, so the player pays
      // 14.
      price: () => ({ ...costCurrency, costValue: Math.ceil(costCurrency.costValue * (discount().value || 1)) }),
      send: () => logicClient.ApiBuyShopProp(shopType, propIndex, 1),
    });
  }
}
register('ShopForm', ShopForm);

/** The highest VIP level that any goods of the month cards' shop need. */
function cardShopTerms(): string {
  // Goods without a VIP condition count as level 0.
  const levels = (analysesGameConfig.getShopPropInfosByType(MOUTH_CARD) ?? []).map(
    (goods) => goods.distVerifyType[SHOP_VERIFY_TYPE.VIP] ?? 0,
  );
  // The leading 0 covers an empty table, for which `Math.max` would give -Infinity. Levels 3, 0
  // and 5 give 5.
  return `需要拥有周卡,月卡,季卡,年卡,其中一种且vip等级达到${Math.max(0, ...levels)}级玩家可购买`;
}

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SHOP_FROM]: ShopForm;
  }
}
