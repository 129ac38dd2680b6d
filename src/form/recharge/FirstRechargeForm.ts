/*
 * Sells tiers that pay out over several days, one tab for each tier. initForm starts the request
 * for the bills, and updateSelectMenu switches the tab, waits for them and fills the list with the
 * tier's days. notifyUpdateActivityAwardData then shows whether the tier is bought and which tabs
 * have something to claim. The selected tier's price in rechargeValue is shared by the purchase
 * check, the labels and the payment.
 */
import { BaseForm, follow, hide, loadPrefab, newestRequest, onTap, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import type { MenuLabelInfo } from '../../config/records/scene';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../define';
import { FormPath } from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { showPriced } from '../base/yuan';
import { FirstRechargeListItem } from './FirstRechargeListItem';
import { buyFirst, firstOffer, firstStatus, priceIn } from './offers';

/**
 * Read from the config on each call. A tab's index is the tier's position in this list, and no
 * config means no tabs.
 */
const tiers = (): MenuLabelInfo[] => analysesConfig.getFormMenuLabelByType('first_recharge') ?? [];

/** The awards of a tier, one for each day. */
const daysOf = ({ distMenuVerifyType = {} }: MenuLabelInfo) =>
  (firstOffer(1)?.arrActivityAwardInfoList ?? []).filter(({ verifyAwardValues }) =>
    Object.entries(distMenuVerifyType).some(([key, value]) => verifyAwardValues[Number(key)] === value),
  );
/**
 * Also used for tiers whose tab isn't open, to place the red dots.
 */
const isReady = (day: ActivityAwardInfo) => firstStatus(day) === STATUS.RECEIVE_AWARD;

/** Tiers that are bought once, and then give an award on each of the following days. */
export class FirstRechargeForm extends BaseForm {
  static override prefabPath = FormPath.FIRST_RECHARGE_FROM;

  closeBtn!: Button;
  rechargeRmbBtn!: Button;
  rechargeValueLabel!: Label;
  rechargeStatusLabel!: Label;
  baseMenuNode!: Node;
  awardScrollViewNode!: Node;
  rechargeNode1!: Node;
  rechargeNode2!: Node;
  rechargeNode3!: Node;
  /**
   * Follows the selected tab. Every use of isBought depends on it.
   */
  rechargeValue = 0;
  private menu!: BaseMenu;
  private list!: ScrollList<ActivityAwardInfo>;
  /** The request for the bills. They tell which tiers are bought, so none is offered before they have come. */
  private bills: Promise<void> | null = null;

  /**
   * The lookup gets the price and nothing else, so a tier is recognised as bought by its price.
   */
  private get isBought(): boolean {
    return activityServerData.getFirstRechargeRmbData(this.rechargeValue) !== undefined;
  }

  /**
   * Menu and list have to exist before initForm selects a tab, because updateSelectMenu uses both.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.rechargeRmbBtn, () => this.onClickRechargeRmb());
    this.menu = this.baseMenuNode.getComponent(BaseMenu)!;
    this.list = await setUpList(this.awardScrollViewNode, FirstRechargeListItem, { itemSpaceY: 4 });
    await this.menu.init({
      menuNode: await loadPrefab(this.node, 'RechargeMenuGrid'),
      direction: 'vertical',
      arrMenuLabelInfoList: tiers(),
      callBack: (tab) => this.onClickMenuItem(tab),
    });
  }

  override initForm(menuIndex = 0): Promise<void> {
    // Stored without waiting, so the tab and banner can appear at once. It must be set before
    // updateSelectMenu, which waits for it.
    this.bills = logicClient.getRechargeRecordListByTime();
    hide(this.rechargeRmbBtn);
    return this.updateSelectMenu(menuIndex);
  }

  /**
   * Plays the tap sound, which is why initForm calls updateSelectMenu directly instead of this
   * method.
   */
  onClickMenuItem(menuIndex: number): void {
    playTap();
    void this.updateSelectMenu(menuIndex);
  }

  /**
   * Works in two steps: menu, banner and price change immediately, while list and purchase state
   * follow once the bills are there.
   */
  async updateSelectMenu(menuIndex: number): Promise<void> {
    this.menu.updateMenuStatus(menuIndex);
    // Without an offer it stops here, and the buy button stays hidden as initForm left it.
    if (!firstOffer(1)) return;
    // With menuIndex 1, rechargeNode2 is shown and the other two are hidden.
    for (const [i, node] of [this.rechargeNode1, this.rechargeNode2, this.rechargeNode3].entries())
      node.active = i === menuIndex;
    const tier = tiers()[menuIndex];
    this.rechargeValue = priceIn(tier?.distMenuVerifyType);
    // Taken before the wait so that calls can be told apart after it. If the player taps two tabs
    // while the bills load, both calls wait for the same request, and the earlier one stops at the
    // check instead of filling the list with its tier.
    const isNewest = newestRequest(this, 'tab');
    // Once the bills have come, later tab changes pass here without a new request.
    await this.bills;
    if (!isNewest()) return;
    this.list.updateListData(tier ? daysOf(tier) : []);
    await follow(this, this.notifyUpdateActivityAwardData);
  }

  /**
   * Depends on the list already holding the selected tier's days, since an empty list keeps the
   * buy button hidden.
   */
  notifyUpdateActivityAwardData(): void {
    const { isBought, rechargeValue: yuan } = this;
    const buy = this.rechargeRmbBtn.node;
    this.list.refreshItemData();
    this.rechargeValueLabel.text = isBought ? `￥${yuan}元` : '';
    this.rechargeStatusLabel.text = isBought ? '已解锁' : '';
    // Nobody must pay for a tier without awards.
    buy.active = !isBought && yuan > 0 && this.list.arrItemGridDatas.length > 0;
    // The picture is chosen by price: 6 yuan would load recharge_button_6.
    if (buy.active) void showPriced(this.rechargeRmbBtn, yuan, `image/form/recharge/recharge_button_${yuan}`);
    baseData.checkFirstRechargeRedDot();
    // Goes through all tiers, not just the open one, and one ready day is enough to mark a tier's
    // tab.
    const waiting = tiers().filter((tier) => daysOf(tier).some(isReady));
    this.menu.showRedDots(waiting.map(({ menuIndex }) => menuIndex));
  }

  /**
   * Checks the bills again at the tap, so a tier that has been unlocked gets a message instead of
   * a second payment.
   */
  onClickRechargeRmb(): unknown {
    return this.isBought ? slideTips.addTips('活动已经解锁') : buyFirst(this.rechargeValue, 0);
  }
}
register('FirstRechargeForm', FirstRechargeForm);

/**
 * Gives this path its form type for the compiler.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FIRST_RECHARGE_FROM]: FirstRechargeForm;
  }
}
