/*
 * Runs the market popup, in which each menu choice opens one page. `loadForm` builds the panel
 * host, the menu and the two lists, which the pages need before `initForm` opens the first one.
 * Every change of page goes through `updateSelectSlideMenu`, which puts the old page away and
 * looks up the new one in `pages`. A page is either a list of this form, filled here, or a panel
 * under `rightNode` that loads its own data.
 */
import { BaseForm, eachDay, hide, loadPrefab, newestRequest, PanelHost, playTap, show } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { SlideMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { gameServerData } from '../../data/gameServerData';
import { guideData } from '../../data/guide';
import { TRADE_GOODS_TYPE } from '../../define';
import { FormPath, TRADE_TAB } from '../../define/client';
import { fetchFor, filled } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { loadOwnShop } from '../../net/playerLoading';
import type { TradeLogData } from '../../protocols/records';
import { FriendShopItem } from './FriendShopItem';
import { GOODS_GAPS } from './goods';
import { PersonalShopGrid, type ShopPlace, VACANT } from './PersonalShopGrid';
import { PersonalShopItem } from './PersonalShopItem';
import { TradeGoodsListItem } from './TradeGoodsListItem';
import { TradeLogListItem } from './TradeLogListItem';
import { TradeSellGoodsItem } from './TradeSellGoodsItem';

const { CARD, PROP } = TRADE_GOODS_TYPE;
const { MARKET, OWN_STALL, FRIENDS } = TRADE_TAB;
/**
 * Both the number of shops asked for and the number of places drawn.
 */
const SHOP_PLACES = 100;

/** The market: other players' shops and goods, and the player's own. */
export class TradeForm extends BaseForm {
  static override prefabPath = FormPath.TRADE_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  slideMenuNode!: Node;
  shopListNode!: Node;
  logListNode!: Node;
  logNode!: Node;
  rightNode!: Node;

  /**
   * Hosts the panels under `rightNode`. Created in `loadForm`, so no page may open before that.
   */
  panels!: PanelHost;
  private slideMenu!: SlideMenu;
  private shopList!: ScrollList<ShopPlace>;
  private logList!: ScrollList<TradeLogData>;

  /** Opens the pages. The key is `menu.subMenu`, or only the menu if it has no sub-menus. */
  private readonly pages: Record<string, () => Promise<unknown>> = {
    [`${MARKET}.1`]: () => eachDay(this.shopList, () => this.showShops()),
    // Cards and props share one panel, and the argument tells it which kind to list. The `?.`
    // skips the update if `show` gives no panel.
    [`${MARKET}.2`]: async () => (await this.panels.show(TradeGoodsListItem))?.updateTradeGoodsList(CARD),
    [`${MARKET}.3`]: async () => (await this.panels.show(TradeGoodsListItem))?.updateTradeGoodsList(PROP),
    [`${OWN_STALL}.1`]: async () => (await this.panels.show(TradeSellGoodsItem))?.updateTradeSaleGoodsData(CARD),
    [`${OWN_STALL}.2`]: async () => (await this.panels.show(TradeSellGoodsItem))?.updateTradeSaleGoodsData(PROP),
    [`${OWN_STALL}.3`]: async () => (await this.panels.show(PersonalShopItem))?.updatePersonalShopData(),
    [`${OWN_STALL}.4`]: () => this.showLog(),
    // This menu has no sub-menus, so its key is the menu alone.
    [FRIENDS]: async () => (await this.panels.show(FriendShopItem))?.updateFriendData(),
  };

  /**
   * The menu gets its two prefabs before it is set up, and the lists follow. Everything is
   * awaited, so a finished `loadForm` means that each page has what it needs.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.panels = new PanelHost(this.rightNode);
    this.slideMenu = this.slideMenuNode.getComponent(SlideMenu)!;
    await this.slideMenu.init({
      menuNode: await loadPrefab(this.node, 'TradeSlideMenuGrid'),
      subMenuNode: await loadPrefab(this.node, 'TradeSlideSubMenuGrid'),
      rowSpaceY: 5,
      subSpaceY: 4,
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('trade') ?? [],
      callBack: (menu, sub) => this.onClickSlideMenuGrid(menu, sub),
    });
    this.shopList = await setUpList(this.shopListNode, PersonalShopGrid, { ...GOODS_GAPS, colCount: 4 });
    this.logList = await setUpList(this.logListNode, TradeLogListItem);
  }

  /**
   * Without arguments, this opens the market's first page. The player's own shop and the page load
   * side by side, and neither waits for the other.
   */
  override initForm(menu = MARKET, sub = 1): Promise<unknown> {
    guideData.hide();
    return Promise.all([eachDay(this, this.askForOwnShop), this.updateSelectSlideMenu(menu, sub)]);
  }

  private askForOwnShop(): Promise<unknown> {
    // The failure may arrive after the form is gone, so the message is shown only while the form
    // is still valid.
    const complain = () => this.isValid && baseTips.openView('拉取个人商店出错');
    return fetchFor(this, () => filled(loadOwnShop(logicClient, complain)), 'own shop');
  }

  /**
   * `sub` is -1 for a menu without sub-menus. If the player's own shop record is absent when his
   * stall is chosen, it is asked for again, but the page opens without waiting for it.
   */
  onClickSlideMenuGrid(menu: number, sub = -1): Promise<void> {
    playTap();
    if (menu === OWN_STALL && !gameServerData.getPersonalShopData()) void this.askForOwnShop();
    return this.updateSelectSlideMenu(menu, sub);
  }

  /**
   * Hides the panels and both lists before the new page opens, because they share the same space.
   * The `page` key is the one under which `showShops` and `showLog` fetch, so a change of page
   * counts as a newer request than theirs.
   */
  async updateSelectSlideMenu(menu: number, sub: number): Promise<void> {
    this.slideMenu.updateMenuStatus(menu, sub);
    this.panels.hide();
    newestRequest(this, 'page');
    hide(this.shopListNode, this.logNode);
    // Tries the full key first and then the menu alone. For the friends with sub -1, the key
    // ending in `.-1` isn't in `pages`, so the entry for the menu is used. If neither exists,
    // nothing opens.
    await (this.pages[`${menu}.${sub}`] ?? this.pages[menu])?.();
  }

  private async showShops(): Promise<void> {
    show(this.shopListNode);
    const shops = await fetchFor(this, () => logicClient.ApiGetPersonalShopByGroup(0, SHOP_PLACES), 'page');
    // Fills up the reply to a fixed number of places: with 30 shops, places 0 to 29 show them and
    // the other 70 are `VACANT`.
    if (shops) this.shopList.replaceListData(Array.from({ length: SHOP_PLACES }, (_, i) => shops[i] ?? VACANT));
  }

  private async showLog(): Promise<void> {
    show(this.logNode);
    const log = await fetchFor(this, () => logicClient.ApiGetTradeLogListByUin(), 'page');
    // Newest entries come first: `b - a` puts an `updateTime` of 200 before one of 100.
    if (log) this.logList.updateListData(log.sort((a, b) => b.updateTime - a.updateTime));
  }
}
register('TradeForm', TradeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TRADE_FORM]: TradeForm;
  }
}
