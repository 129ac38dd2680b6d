/*
 * Lets the player pick an activity from a menu and shows its entries in one of two lists.
 * `loadForm` creates the lists and finds the menu, and `initForm` then fills the menu and opens
 * the first tab. That first tab and later taps both go through `updateSelectMenu` to `showTab`,
 * which looks up the activity's record and its config. `notifyUpdateActivityAwardData` only
 * refreshes the rows and red dots and leaves the chosen tab alone.
 */
import { BaseForm, eachDay, follow, hide } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { SlideMenu } from '../../components/menu';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { ACTIVITY_ID as ID } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { ActivityListItem } from './ActivityListItem';
import { DiscountGrid } from './DiscountGrid';
import { windowText } from './hubMenu';

/**
 * Sales use the grid with three columns, LADDERS the list with one entry per row. A menu id in
 * neither group gets no list.
 */
const SALES = [ID.OPEN_SUPER_DISCOUNT, ID.OPEN_LIMIT_TIME];
const LADDERS = [ID.OPEN_SINGLE_RECHARGE, ID.OPEN_TOTAL_RECHARGE, ID.OPEN_TOTAL_CONSUME];

/** The sales and awards of a server group's first days. Each tab is a kind of activity. */
export class OpenGroupFrom extends BaseForm {
  static override prefabPath = FormPath.OPEN_GROUP_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  slideMenuNode!: Node;
  activityNameLabel!: Label;
  activityTimeLabel!: Label;
  activityScrollViewNode!: Node;
  discountScrollViewNode!: Node;
  activityScrollList!: ScrollList<ActivityAwardInfo>;
  discountScrollList!: ScrollList<ActivityAwardInfo>;
  slideMenu!: SlideMenu;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.slideMenu = this.slideMenuNode.getComponent(SlideMenu)!;
    [this.activityScrollList, this.discountScrollList] = await Promise.all([
      setUpList(this.activityScrollViewNode, ActivityListItem, { itemSpaceY: 2 }),
      setUpList(this.discountScrollViewNode, DiscountGrid, { colCount: 3, itemSpaceX: 5, itemSpaceY: 5 }),
    ]);
  }

  /**
   * Without an argument, or with 0, the form opens on the first tab of the config.
   */
  override async initForm(menu = 0): Promise<void> {
    const tabs = analysesConfig.getFormMenuLabelByType('openGroup') ?? [];
    await this.slideMenu.init({
      rowSpaceY: 5,
      subSpaceY: 1,
      arrMenuLabelInfoList: tabs,
      callBack: (tab, day) => this.updateSelectMenu(tab, day),
    });
    // The form may have been closed while the menu was being built.
    if (!this.isValid) return;
    const first = menu || (tabs[0]?.menuIndex ?? 0);
    // The super discount has a page for each day and starts on the current one. For other tabs -1
    // means that no day is chosen.
    await this.updateSelectMenu(first, first === ID.OPEN_SUPER_DISCOUNT ? accountServerData.getOpenGroupDay() : -1);
    await follow(this, this.notifyUpdateActivityAwardData);
  }

  updateSelectMenu(menu: number, day = -1): Promise<void> {
    return eachDay(this, () => this.showTab(menu, day));
  }

  /** `day` only matters for the super discount. All other tabs show what runs today. */
  private showTab(menu: number, day: number): void {
    const timePlate = this.activityTimeLabel.node.parent!;
    // Everything that belongs to an activity is hidden first. The early returns below then leave
    // an empty panel and not the rows or the time of the previous tab.
    hide(this.activityScrollViewNode, this.discountScrollViewNode, timePlate);
    this.slideMenu.updateMenuStatus(menu, day);
    this.updateMenuRedDot();
    // If today is day 3 and the player taps day 5 of the super discount, the record of day 5 is
    // looked up. Other tabs look up day 3, whatever `day` says.
    const shownDay = menu === ID.OPEN_SUPER_DISCOUNT ? day : accountServerData.getOpenGroupDay();
    const record = activityServerData.getOpenGroupActivityDataById(menu, shownDay);
    const info = record && analysesActivityConfig.getActivityInfoById(record.uniqueId);
    this.activityNameLabel.text = info?.title ?? '开服活动';
    if (!record || !info) return;

    // The time stays hidden as long as there is no current group.
    timePlate.active = accountServerData.getCurrentGroup() !== undefined;
    this.activityTimeLabel.text = windowText(accountServerData.getOpenGroupWindow(record));
    if (!SALES.includes(menu) && !LADDERS.includes(menu)) return;
    const list = SALES.includes(menu) ? this.discountScrollList : this.activityScrollList;
    list.node.active = true;
    // The list gets a copy, so nothing it does to the order or length of its array reaches the
    // config.
    list.showPage(info, [...info.arrActivityAwardInfoList]);
  }

  notifyUpdateActivityAwardData(): void {
    this.activityScrollList.refreshItemData();
    this.discountScrollList.refreshItemData();
    this.updateMenuRedDot();
  }

  updateMenuRedDot(): void {
    const dotted = baseData.dottedPlaces(FormPath.OPEN_GROUP_FORM);
    this.slideMenu.showRedDots(dotted, dotted);
  }
}
register('OpenGroupFrom', OpenGroupFrom);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.OPEN_GROUP_FORM]: OpenGroupFrom;
  }
}
