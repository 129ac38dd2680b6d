/*
 * Shows the war orders as tabs, each with its tiers, its progress and its paid track. Control runs
 * from `initForm` to `showOrders`, which builds the tabs, then to `updateSelectMenu`, which picks
 * an order and fills its fixed texts, and on to `draw` for what depends on the player's records.
 * `uniqueId` ties these steps together: the getters look up whichever order it names, so it must
 * be set before they are read. Claiming and buying act on that same order.
 */
import { BaseForm, eachDay, follow, loadPrefab, onTap, playTap, setDotted } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { WarOrderAwardInfo } from '../../config/records/activity';
import { dateText } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { propRecord } from '../../data/items';
import { claimableSteps, hasNewRoleOrders, newRoleOrder, newRoleOrdersEnd, warOrders } from '../../data/warOrders';
import { RECHARGE_TYPE, ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../define';
import { FormPath } from '../../define/client';
import { onClaim } from '../../dialog/claim';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, type ProgressBar, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { purchase } from '../../payment/purchase';
import type { WarOrderAwardData } from '../../protocols/records';
import { showItem } from '../base/PropGrid';
import { showYuan } from '../base/yuan';
import { WarOrderGrid } from './WarOrderGrid';

const deadline = (time: number) => `战令截止时间:${dateText(time)}`;

/** War orders: steps with a free award and a paid one each. A new role sees only the three orders for new roles. */
export class WarOrderForm extends BaseForm {
  static override prefabPath = FormPath.WAR_ORDER_FORM;

  closeBtn!: Button;
  receiveAllBtn!: Button;
  rechargeRmbBtn!: Button;
  endTimeLabel!: Label;
  progressLabel!: Label;
  orderDescLabel!: Label;
  paidTrackLabel!: Label;
  rechargeValueLabel!: Label;
  newNameLabel!: Label;
  baseMenuNode!: Node;
  awardScrollViewNode!: Node;
  douYinNode!: Node;
  newAwardNode!: Node;
  newAwardGridNode!: Node;
  newAwardTouchNode!: Node;
  orderProgressBar!: ProgressBar;
  private menu!: BaseMenu;
  private list!: ScrollList<WarOrderAwardInfo>;
  /**
   * The position of an order in this list is also the number of its tab.
   */
  private orders: ReturnType<typeof warOrders> = [];
  /**
   * Names the order on the chosen tab, or is 0 while there is none.
   */
  private uniqueId = 0;
  /**
   * Outlives a rebuilding of the menu, so that `showOrders` can open the tab that was chosen last.
   */
  private menuIndex = 0;

  private get records(): WarOrderAwardData[] {
    return activityServerData.getWarOrderAwardDataListByUid(this.uniqueId);
  }

  private get open() {
    return activityServerData.getWarOrderOpenDataByUid(this.uniqueId);
  }

  /** The records tell whether this season's order is paid for, and before them its bill. */
  private get isUnlocked(): boolean {
    // One record with a paid amount is enough, and saves the search through the bills.
    if (this.records.some(({ rechargeValue }) => rechargeValue > 0)) return true;
    const { rechargeValue = 0, activityId = 0 } = analysesActivityConfig.getWarOrderInfoByUid(this.uniqueId) ?? {};
    // These are the same four values that `unlock` hands to `purchase`, so both places must change
    // together.
    const offer = [rechargeValue, activityId, this.uniqueId, RECHARGE_TYPE.RMB] as const;
    // Without opening data the search begins at 0. The upper bound is open, so a bill counts
    // however recent it is.
    return activityServerData.getRechargeDataListByPayRmb(this.open?.beginTime ?? 0, Infinity, ...offer).length > 0;
  }

  /**
   * Sets `menu` and `list`, which `showOrders` and `updateSelectMenu` use without checking.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onClaim(this.receiveAllBtn, () => this.claimAll());
    onTap(this.rechargeRmbBtn, () => this.unlock(), { sound: null });
    this.menu = this.baseMenuNode.getComponent(BaseMenu)!;
    this.list = await setUpList(this.awardScrollViewNode, WarOrderGrid, { itemSpaceY: 2 });
  }

  override initForm(menuIndex = 0): Promise<void> {
    this.menuIndex = menuIndex;
    return eachDay(this, this.showOrders);
  }

  private async showOrders(): Promise<void> {
    this.orders = warOrders();
    const isNewRole = hasNewRoleOrders();
    this.newAwardNode.active = isNewRole;
    // This is the common end of the orders for new roles. `updateSelectMenu` replaces it if the
    // chosen order has opening data of its own.
    this.endTimeLabel.text = isNewRole ? deadline(newRoleOrdersEnd()) : '';
    await this.menu.init({
      menuNode: await loadPrefab(this.node, 'WarMenuGrid'),
      direction: 'vertical',
      arrMenuLabelInfoList: this.orders.map(({ orderName }, i) => ({ menuIndex: i, menuLabel: orderName })),
      // The sound belongs to the player's tap. The direct call of `updateSelectMenu` below stays
      // silent.
      callBack: (tab) => {
        playTap();
        void this.updateSelectMenu(tab);
      },
    });
    // The screen may have been destroyed while the prefab and the menu were loading.
    if (this.isValid) await this.updateSelectMenu(this.menuIndex);
  }

  updateSelectMenu(menuIndex: number): Promise<void> {
    this.menuIndex = menuIndex;
    this.menu.updateMenuStatus(menuIndex);
    const uniqueId = this.orders[menuIndex]?.uniqueId ?? 0;
    this.uniqueId = uniqueId;
    // Has to follow the assignment above, since the getter searches by `uniqueId`.
    const { open } = this;
    if (open) this.endTimeLabel.text = deadline(open.endTime);
    const info = analysesActivityConfig.getWarOrderInfoByUid(uniqueId);
    if (info) {
      // Each tier gets a copy that carries the order's id, because `WarOrderGrid` needs it to find
      // the player's record. The configuration itself stays unchanged.
      this.list.showPage(
        info,
        info.arrWarOrderAwardInfoList.map((tier) => ({ ...tier, uniqueId })),
      );
      this.paidTrackLabel.text = `${info.orderName}${info.rechargeValue}元`;
      this.orderDescLabel.text = info.orderDesc;
      this.newNameLabel.text = info.orderName;
      showYuan(this, info.rechargeValue);
    }
    // Only an order for new roles yields something here. For others, the section keeps what it
    // has.
    const final = newRoleOrder(uniqueId);
    if (final) {
      showItem(this.newAwardGridNode, propRecord(final.propID, final.propCount));
      onTap(this.newAwardTouchNode, () => baseTips.openView(final.awardDesc));
    }
    return follow(this, this.draw);
  }

  private draw(): void {
    const { records } = this;
    const info = analysesActivityConfig.getWarOrderInfoByUid(this.uniqueId);
    // The last record's value stands for the whole order. With 30 there and a total of 120, the
    // label reads "30/120" and the bar stands at 0.25. Without records the value is 0.
    const value = records.at(-1)?.value ?? 0;
    this.progressLabel.text = info ? `${value}/${info.totalValue}` : '';
    this.orderProgressBar.progress = info ? value / info.totalValue : 0;
    this.list.refreshItemData();
    // Without a configuration there is nothing to sell, so the button is hidden then too.
    this.rechargeRmbBtn.node.active = Boolean(info) && !this.isUnlocked;
    this.updateMenuRedDot();
  }

  updateMenuRedDot(): void {
    const dotted = baseData.dottedPlaces(FormPath.WAR_ORDER_FORM);
    // An empty array drops a tab from the result, while tab 0 is kept. If the orders are 11, 12
    // and 13 and the places 11 and 13 are dotted, the tabs are 0 and 2.
    this.menu.showRedDots(this.orders.flatMap(({ uniqueId }, tab) => (dotted.includes(uniqueId) ? tab : [])));
    // Follows the same dots, so the button can be pressed only if the chosen order itself has one.
    this.receiveAllBtn.interactable = dotted.includes(this.uniqueId);
    setDotted(
      this.records.some(({ newAwardStatus }) => newAwardStatus === STATUS.RECEIVE_AWARD),
      this.newAwardTouchNode,
    );
  }

  /**
   * Sends no request when no step can be claimed, and returns undefined instead of a promise.
   */
  private claimAll() {
    const claimable = claimableSteps(this.uniqueId);
    return claimable.length > 0 ? logicClient.ApiReceiveWarOrderReward(claimable) : undefined;
  }

  private async unlock(): Promise<void> {
    const info = analysesActivityConfig.getWarOrderInfoByUid(this.uniqueId);
    if (!info) return;
    // `draw` hides the button of an unlocked order, but the payment may have become known since it
    // last ran.
    if (this.isUnlocked) return slideTips.addTips('活动已解锁');
    // The order's id travels as `awardIndex`. `isUnlocked` searches the bills for it in the same
    // role.
    const { rechargeValue: yuan, activityId, uniqueId: awardIndex } = info;
    await purchase(
      { yuan, rechargeType: RECHARGE_TYPE.RMB, activityId, awardIndex },
      {
        paidToast: analysesConfig.getLabelById('award_success_2'),
        // The end itself still counts as on sale. Orders without opening data use the common end
        // of the new roles' orders.
        isOnSale: (time) => time <= (this.open?.endTime ?? newRoleOrdersEnd()),
        settled: () => logicClient.ApiGetWarOrderOpenDataList(),
      },
    );
  }
}
register('WarOrderForm', WarOrderForm);

/**
 * Adds this screen to the `Screens` interface, so that its path is typed with this class.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.WAR_ORDER_FORM]: WarOrderForm;
  }
}
