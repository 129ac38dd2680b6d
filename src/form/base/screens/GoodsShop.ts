/*
 * Runs a shop window with a menu of tabs and sub-tabs, a list of goods and a balance. A choice in
 * the menu goes through `updateSelectMenu`, which filters the shop's table into the list; a tap on
 * a cell goes to `offer`, which hands price, terms and the request to `offerGoods`. Subclasses
 * supply the shop, the currency and the rule by which goods belong to a sub-tab. `loadForm` has to
 * finish before `initForm`, which needs both the menu and the list.
 */
import { BaseForm, follow, loadPrefab, playTap } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { SlideMenu } from '../../../components/menu';
import { analysesConfig } from '../../../config/analysesConfig';
import { analysesGameConfig } from '../../../config/analysesGameConfig';
import type { ShopPropInfo } from '../../../config/records/game';
import type { SubMenuLabelInfo } from '../../../config/records/scene';
import type { SHOP_TYPE_INDEX } from '../../../define';
import type { Price } from '../../../dialog/message';
import type { Button, Label, Node } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { offerGoods } from '../offerGoods';
import { ShopGrid } from '../ShopGrid';

/** The base of the small shops that a game mode keeps for its own currency. Their prefab is `goodsShopPrefab(Class, …)`. */
export abstract class GoodsShop extends BaseForm {
  closeBtn!: Button;
  formTitleLabel!: Label;
  balanceLabel!: Label;
  slideMenuNode!: Node;
  slideMenu!: SlideMenu;
  propsScrollViewNode!: Node;
  propsScrollList!: ScrollList<ShopPropInfo | null>;

  protected abstract shopType: SHOP_TYPE_INDEX;
  /** The key of the shop's tabs in the table of menus. */
  protected abstract menuKey: string;
  /** How much the player has of the shop's currency. */
  protected abstract balance(): number;
  /** Whether goods of the open tab belong under this sub-tab. */
  protected abstract isListed(goods: ShopPropInfo, subTab: SubMenuLabelInfo): boolean;
  /** What the question before a purchase says of the progress that the goods need. */
  protected abstract termsOf(goods: ShopPropInfo): string;

  /**
   * Override this where the price isn't simply the one in the table.
   */
  protected priceOf({ costCurrency }: ShopPropInfo): Price {
    return costCurrency;
  }

  /**
   * Read through a getter because a subclass sets its `menuKey` field after the fields of this
   * class; an initialiser here would still find it undefined.
   */
  private get tabs() {
    return analysesConfig.getFormMenuLabelByType(this.menuKey) ?? [];
  }

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.slideMenu = this.slideMenuNode.getComponent(SlideMenu)!;
    // The list starts to load first and goes on while the two menu prefabs are fetched one after
    // the other. `propsScrollList` is assigned when both list and menu are ready, so nothing may
    // fill the list earlier.
    [this.propsScrollList] = await Promise.all([
      setUpList(this.propsScrollViewNode, ShopGrid, {
        colCount: 3,
        itemSpaceX: 5,
        itemSpaceY: 5,
        callBack: (cell, goods) => this.offer(goods, cell.buyBtn),
      }),
      this.slideMenu.init({
        menuNode: await loadPrefab(this.node, 'AchieveSlideMenuGrid'),
        subMenuNode: await loadPrefab(this.node, 'AchieveSlideSubMenuGrid'),
        rowSpaceY: 5,
        subSpaceY: 1,
        arrMenuLabelInfoList: this.tabs,
        callBack: (menuIndex, subMenuIndex) => this.onClickSlideMenuGrid(menuIndex, subMenuIndex),
      }),
    ]);
  }

  /** Without arguments, the shop opens on its first sub-tab. */
  override initForm(menuIndex = 1, subMenuIndex = this.tabs[0]?.arrSubMenuLabelList?.[0]?.subMenuIndex ?? 0): void {
    this.updateSelectMenu(menuIndex, subMenuIndex);
    void follow(this, this.showBalance);
  }

  private showBalance(): void {
    this.balanceLabel.text = this.balance();
  }

  updateSelectMenu(menuIndex: number, subMenuIndex: number): void {
    this.slideMenu.updateMenuStatus(menuIndex, subMenuIndex);
    const subTab = this.findMenuLabelType(menuIndex, subMenuIndex);
    // For a pair that isn't in the table, the goods listed before stay as they are.
    if (!subTab) return;
    const all = analysesGameConfig.getShopPropInfosByType(this.shopType) ?? [];
    // The goods' `level` holds the number of their tab: with `menuIndex` 2, goods of level 2
    // remain, and `isListed` then picks those of the sub-tab.
    this.propsScrollList.updateListData(
      all.filter((goods) => goods.level === menuIndex && this.isListed(goods, subTab)),
    );
  }

  findMenuLabelType(menuIndex: number, subMenuIndex: number): SubMenuLabelInfo | undefined {
    return this.tabs
      .flatMap((tab) => tab.arrSubMenuLabelList ?? [])
      .find((subTab) => subTab.menuIndex === menuIndex && subTab.subMenuIndex === subMenuIndex);
  }

  private onClickSlideMenuGrid(menuIndex: number, subMenuIndex: number): void {
    // Opening the shop calls `updateSelectMenu` directly, so the sound is played for the player's
    // own choices and not by `initForm`.
    this.updateSelectMenu(menuIndex, subMenuIndex);
    playTap();
  }

  private offer(goods: ShopPropInfo, button: Button): void {
    offerGoods(button, {
      propID: goods.propID,
      // A function, so the price is worked out when `offerGoods` asks for it, whereas the terms
      // are fixed at the tap.
      price: () => this.priceOf(goods),
      terms: this.termsOf(goods),
      // Each request buys one piece, named by its index in the shop and not by its prop id.
      send: () => logicClient.ApiBuyShopProp(this.shopType, goods.propIndex, 1),
    });
  }
}
