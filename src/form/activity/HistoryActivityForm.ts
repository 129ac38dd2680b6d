/*
 * Shows the goods of one tab at a time. `loadForm` prepares the list and the menu, and `initForm`
 * opens a tab and starts following the held amounts. A tab leads through `updateSelectMenu` to
 * `showGoods`, which turns the menu number into an activity id by way of `ACTIVITIES` and lists
 * the entries of its activities. `notifyUpdatePropData` redraws the amounts and the rows without
 * choosing the goods anew.
 */
import { BaseForm, eachDay, follow, loadPrefab, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { dateText } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { heldCount } from '../../data/items';
import { ACTIVITY_ID } from '../../define';
import { FormPath, HISTORY_PROPS } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { HistoryActivityItem } from './HistoryActivityItem';
import { OFFER_GRID } from './offerLooks';

/**
 * The keys are the `menuIndex` values of the menu's tabs. A tab that has no key here shows an
 * empty list.
 */
const ACTIVITIES: Record<number, ACTIVITY_ID> = {
  1: ACTIVITY_ID.HISTORY_COST_MONEY,
  2: ACTIVITY_ID.HISTORY_COST_PROPS,
  3: ACTIVITY_ID.HISTORY_COST_COUPON,
};

/** Sells goods of past activities. Each tab has the goods for another currency. */
export class HistoryActivityForm extends BaseForm {
  static override prefabPath = FormPath.HISTORY_ACTIVITY_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  baseMenu!: BaseMenu;
  activityScrollViewNode!: Node;
  activityScrollList!: ScrollList<ActivityAwardInfo>;
  activityTimeLabel!: Label;
  activityDescLabel!: Label;
  propCountLabel!: Label;
  consumeCountLabel!: Label;

  private get tabs() {
    // Without tabs in the tables the menu is empty, and the callers can still use array methods.
    return analysesConfig.getFormMenuLabelByType('history') ?? [];
  }

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    // The list starts to set itself up while the menu's prefab loads. Only the first result, the
    // list, is kept; the menu is already in `baseMenu`.
    [this.activityScrollList] = await Promise.all([
      setUpList(this.activityScrollViewNode, HistoryActivityItem, OFFER_GRID),
      this.baseMenu.init({
        direction: 'vertical',
        menuNode: await loadPrefab(this.node, 'HistoryMenuGrid'),
        arrMenuLabelInfoList: this.tabs,
        arrMenuItemDataList: this.tabs.map(({ menuIndex }) => menuIndex),
        callBack: (menu) => this.onClickMenuItem(menu),
      }),
    ]);
  }

  /**
   * Opens the first tab unless the caller asks for another one.
   */
  override async initForm(menu = 1): Promise<void> {
    this.baseMenu.updateMenuStatus(this.tabs.some(({ menuIndex }) => menuIndex === menu) ? menu : 1);
    await this.updateSelectMenu(menu);
    this.activityDescLabel.text = '上月福利中心活动奖励部分会在返场活动中出现';
    // Comes after the goods have been listed, as the handler also refreshes the rows.
    await follow(this, this.notifyUpdatePropData);
  }

  onClickMenuItem(menu: number): void {
    this.baseMenu.updateMenuStatus(menu);
    // The handler doesn't wait for the goods, so the tap sound plays at once.
    void this.updateSelectMenu(menu);
    playTap();
  }

  updateSelectMenu(menu: number): Promise<void> {
    // `showGoods` needs only the tab number and reads the activities anew on each run, so it can
    // be repeated for the same tab.
    return eachDay(this, () => this.showGoods(menu));
  }

  private showGoods(menu: number): void {
    // One activity id can have several activities at the same time, so the rest of the method
    // works on a list.
    const activities = menu in ACTIVITIES ? activityServerData.getGameActivityDataByActivityId(ACTIVITIES[menu]!) : [];
    // Takes the latest end of all the tab's activities: ends of 100 and 250 give 250. The 0 is
    // there for an empty list, for which `Math.max` would return -Infinity.
    const end = Math.max(0, ...activities.map(({ endTime }) => endTime));
    // Joins the entries of the tab's activities into one list, in the order of the activities. An
    // activity without a table record adds no rows.
    this.activityScrollList.showPage(
      menu,
      activities.flatMap(
        ({ uniqueId }) => analysesActivityConfig.getActivityInfoById(uniqueId)?.arrActivityAwardInfoList ?? [],
      ),
    );
    this.activityTimeLabel.text = `结束时间:${dateText(end)}`;
  }

  /**
   * Updates both currencies whichever tab is open, since the stall shows them side by side.
   */
  notifyUpdatePropData(): void {
    this.propCountLabel.text = heldCount(HISTORY_PROPS.TOKEN);
    this.consumeCountLabel.text = heldCount(HISTORY_PROPS.COUPON);
    this.activityScrollList.refreshItemData();
  }
}
register('HistoryActivityForm', HistoryActivityForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HISTORY_ACTIVITY_FORM]: HistoryActivityForm;
  }
}
