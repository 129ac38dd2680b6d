/*
 * Shows the activity hub, where a menu tab opens either a panel of its own or the shared list of
 * an activity's entries. `initForm` starts loading the payments and passes `showTabs` to
 * `eachDay`. `showTabs` builds the menu if the tabs have changed, waits for the payments and then
 * selects the tab in `chosen`. Both this path and a tap in the menu use `updateSelectMenu`, which
 * keeps `chosen` up to date and switches between panel and list.
 */
import { BaseForm, eachDay, follow, PanelHost, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { SlideMenu } from '../../components/menu';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import type { MenuLabelInfo } from '../../config/records/scene';
import { ObjectUtil } from '../../core/objectUtil';
import { waits } from '../../core/waits';
import { periodOf, rateAndSort } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { ACTIVITY_ID, ACTIVITY_TAB_TYPE as TAB } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { ActivityListItem } from './ActivityListItem';
import { ContinueRechargeItem } from './ContinueRechargeItem';
import { GiftCodeItem } from './GiftCodeItem';
import { dottedSubMenus, hubTabs, listedSubMenu, timeText } from './hubMenu';
import { HUB_BANNERS } from './look';
import { MaintainAwardItem } from './MaintainAwardItem';
import { NoticeItem } from './NoticeItem';

/** The tabs that have a panel; all others list the entries of an activity. */
const PANELS: Partial<Record<number, (host: PanelHost) => Promise<unknown>>> = {
  // `show` may give no panel, hence the `?.` before the panel is filled. The gift code panel below
  // has nothing to fill.
  [TAB.NOTICE]: async (host) => (await host.show(NoticeItem))?.updateNoticeData(),
  [TAB.CONTINUOUS_DAILY_RECHARGE]: async (host) => (await host.show(ContinueRechargeItem))?.updateActivityInfo(),
  [TAB.CDK_EXCHANGE]: (host) => host.show(GiftCodeItem),
  [TAB.MAINTENANCE]: async (host) => (await host.show(MaintainAwardItem))?.updateMaintainAwardData(),
};

/** The activity hub: notices, the running activities by kind, gift codes and compensations. */
export class ActivityForm extends BaseForm {
  static override prefabPath = FormPath.ACTIVITY_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  slideMenuNode!: Node;
  rightNode!: Node;
  entriesNode!: Node;
  bannerNode!: Node;
  activityNameLabel!: Label;
  activityTimeLabel!: Label;
  activityScrollViewNode!: Node;
  activityScrollList!: ScrollList<ActivityAwardInfo>;
  slideMenu!: SlideMenu;
  panels!: PanelHost;
  /** Loads the player's payments. They decide how the entries are sorted. */
  private bills: Promise<void> = Promise.resolve();
  /** The tabs in the menu. While they stay the same, the menu isn't built again and keeps its scroll position. */
  private tabs: MenuLabelInfo[] = [];
  /**
   * The tab that was last asked for. It outlives a rebuilt menu, so the player stays where he was
   * if that tab is still listed.
   */
  private chosen: [menu: number, subMenu: number] = [TAB.NOTICE, 0];

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.slideMenu = this.slideMenuNode.getComponent(SlideMenu)!;
    this.panels = new PanelHost(this.rightNode);
    this.activityScrollList = await setUpList(this.activityScrollViewNode, ActivityListItem, { itemSpaceY: 4 });
  }

  /**
   * Emptying `tabs` makes `showTabs` build the menu again at each opening. The payments are
   * requested without waiting, so the menu needn't wait for them.
   */
  override async initForm(menu = TAB.NOTICE, subMenu = 0): Promise<void> {
    this.chosen = [menu, subMenu];
    this.tabs = [];
    this.bills = logicClient.getRechargeRecordListByTime();
    await eachDay(this, this.showTabs);
  }

  private async showTabs(): Promise<void> {
    const tabs = hubTabs();
    if (!ObjectUtil.isEqual(tabs, this.tabs)) await this.showMenu(tabs);
    // The entries are sorted by payments, so no tab is selected before this wait. The form may be
    // closed meanwhile, hence the check that follows.
    await waits.soon(this.bills);
    if (!this.isValid) return;
    // `chosen` is read only now, after the waits, so a tab that the player tapped in the meantime
    // wins over the one from `initForm`.
    const [menu, subMenu] = listedSubMenu(tabs, ...this.chosen);
    // The gift code panel is the same every day, and the player may be typing in it. So it stays open.
    const staysOpen = menu === TAB.CDK_EXCHANGE && this.panels.shown(GiftCodeItem);
    if (staysOpen) this.slideMenu.updateMenuStatus(menu, subMenu);
    else await this.updateSelectMenu(menu, subMenu);
  }

  private showMenu(tabs: MenuLabelInfo[]): Promise<void> {
    // Stored before the menu is built, so the next run of `showTabs` compares with the tabs that
    // the menu was given.
    this.tabs = tabs;
    return this.slideMenu.init({
      rowSpaceY: 5,
      subSpaceY: 1,
      arrMenuLabelInfoList: tabs,
      callBack: (menu, subMenu) => this.onClickSlideMenuGrid(menu, subMenu),
    });
  }

  /**
   * Handles a tap in the menu. The default of -1 stands for a tab without a chosen submenu.
   */
  onClickSlideMenuGrid(menu: number, subMenu = -1): Promise<unknown> {
    playTap();
    return this.updateSelectMenu(menu, subMenu);
  }

  /**
   * Switches the right side to a tab. The old panel is hidden first, and `entriesNode` is active
   * only if the tab has no panel, so the two don't overlap. The list gets its new entries before
   * `notifyUpdateActivityAwardData` is passed to `follow`, because that method redraws the rows
   * that the list already holds.
   */
  async updateSelectMenu(menu: number, subMenu: number): Promise<void> {
    this.chosen = [menu, subMenu];
    this.slideMenu.updateMenuStatus(menu, subMenu);
    this.panels.hide();
    const showPanel = PANELS[menu];
    this.entriesNode.active = !showPanel;
    if (!showPanel) this.showGameActivityData(menu, subMenu);
    await Promise.all([follow(this, this.notifyUpdateActivityAwardData), showPanel?.(this.panels)]);
  }

  private showGameActivityData(menu: number, subMenu: number): void {
    const tab = this.slideMenu.option.arrMenuLabelInfoList.find(({ menuIndex }) => menuIndex === menu);
    const label = tab?.arrSubMenuLabelList?.find(({ subMenuIndex }) => subMenuIndex === subMenu);
    // The submenu's label keeps the activity's id under the menu's own number: for menu 3 it is
    // `distMenuVerifyType[3]`. Without a label the lookup gets NaN.
    const info = analysesActivityConfig.getActivityInfoById(Number(label?.distMenuVerifyType?.[menu]));
    const activity = info && activityServerData.getGameActivityDataByActivityIndex(info.activityId, info.activityIndex);
    const hasTime = activity && activity.activityId !== ACTIVITY_ID.CONTINUOUS_DAILY_RECHARGE;
    // The keys of `HUB_BANNERS` are menu numbers, and their order is that of the banner's
    // children. So the child at position i is shown if the key at position i is this menu.
    for (const [i, shownFor] of Object.keys(HUB_BANNERS).entries())
      this.bannerNode.children[i]!.active = Number(shownFor) === menu;
    // The title falls back from the submenu to the tab, and then to a blank.
    this.activityNameLabel.text = label?.subMenuLabel ?? tab?.menuLabel ?? '';
    this.activityTimeLabel.text = hasTime ? timeText(info, activity) : '';
    // Switches the label's parent, so that whatever surrounds the time disappears together with
    // it. `hasTime` may be undefined, hence `Boolean`.
    this.activityTimeLabel.node.parent!.active = Boolean(hasTime);
    this.activityScrollList.showPage(info, rateAndSort(info, periodOf(info, activity)));
  }

  /** Draws the rows again. They keep their order until their tab is chosen again. */
  notifyUpdateActivityAwardData(): void {
    this.activityScrollList.refreshItemData();
    // The first list marks the tabs, and the second marks submenus of the selected tab alone.
    const dotted = baseData.dottedPlaces(FormPath.ACTIVITY_FORM);
    this.slideMenu.showRedDots(dotted, dottedSubMenus(this.slideMenu.selectIndex));
  }
}
register('ActivityForm', ActivityForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ACTIVITY_FORM]: ActivityForm;
  }
}
