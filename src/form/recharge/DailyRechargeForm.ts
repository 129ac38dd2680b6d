/*
 * Sells the day's packs singly or as one bundle. initForm waits for the bills, fills the list and
 * then follows updateDailyAwardStatus, which works out from those bills what is bought. A pack
 * bought singly ends the bundle offer, and a bought bundle leaves its button visible but switched
 * off.
 */
import { BaseForm, follow, hide, onTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { periodOf } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { DAILY_RECHARGE_RMB_DATA, ACTIVITY_AWARD_VERIFY_TYPE as KEY, RECHARGE_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { showYuan } from '../base/yuan';
import { DailySingleListItem } from './DailySingleListItem';
import { buyAllPacks, dailyOffer } from './offers';

/**
 * The bundle's own price, award index and activity ID. The ID is also used when looking for bills
 * of single packs.
 */
const ALL = DAILY_RECHARGE_RMB_DATA;

/**
 * One bill within the current offer's period is enough. Price and award index must both match, so
 * two packs with the same price are still told apart.
 */
function isBoughtToday(yuan: number, awardIndex: number): boolean {
  const { beginTime, endTime } = periodOf(dailyOffer());
  return (
    activityServerData.getRechargeDataListByPayRmb(
      beginTime,
      endTime,
      yuan,
      ALL.activityId,
      awardIndex,
      RECHARGE_TYPE.RMB,
    ).length > 0
  );
}

/**
 * A pack without a daily price counts as 0, which its row shows as free.
 */
const priceOf = (pack: ActivityAwardInfo) => pack.verifyAwardValues[KEY.DAILY_PAY_RMB] ?? 0;

/** The day's packs, which the player buys one by one, or all at once for less. */
export class DailyRechargeForm extends BaseForm {
  static override prefabPath = FormPath.DAILY_RECHARGE_FROM;

  closeBtn!: Button;
  rechargeRmbBtn!: Button;
  rechargeValueLabel!: Label;
  rechargeStatusLabel!: Label;
  giveVipExpLabel!: Label;
  douYinNode!: Node;
  awardScrollViewNode!: Node;
  private list!: ScrollList<ActivityAwardInfo>;

  /**
   * Creates the list that initForm fills, so it has to finish first.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.rechargeRmbBtn, () => buyAllPacks());
    this.list = await setUpList(this.awardScrollViewNode, DailySingleListItem, { itemSpaceY: 4 });
  }

  override async initForm(): Promise<void> {
    // Hidden until the bills have come, which tell what is bought already.
    hide(this.rechargeRmbBtn);
    // The status below is computed from bills, so drawing earlier could offer something already
    // bought.
    await logicClient.getRechargeRecordListByTime();
    // The form may have been closed during the wait, and its nodes must not be touched then.
    if (!this.isValid) return;
    this.list.updateListData(dailyOffer()?.arrActivityAwardInfoList);
    await follow(this, this.updateDailyAwardStatus);
  }

  /**
   * Recomputes everything from the offer and the bills and keeps no state of its own, so it can be
   * run again after any purchase.
   */
  updateDailyAwardStatus(): void {
    this.list.refreshItemData();
    const packs = dailyOffer()?.arrActivityAwardInfoList;
    const hasAll = isBoughtToday(ALL.dailyPayRmb, ALL.awardIndex);
    // Takes the last bought pack in list order. If the first and third packs are bought, the text
    // below names the third one's price.
    const single = packs?.findLast((pack) => isBoughtToday(priceOf(pack), pack.awardIndex));
    showYuan(this, ALL.dailyPayRmb);
    // The bundle is offered while there are packs and none of them was bought singly.
    this.rechargeRmbBtn.node.active = packs !== undefined && !single;
    this.rechargeRmbBtn.interactable = !hasAll;
    this.rechargeStatusLabel.text = hasAll ? '已解锁' : '一键购买';
    const offer = hasAll ? '' : '可省6元,额外赠送180点vip积分';
    // Three cases: a single purchase explains that the discount has stopped, a bought bundle
    // leaves the line empty, and otherwise the advantage of the bundle is shown.
    this.giveVipExpLabel.text = single ? `已直购￥${priceOf(single)}元活动,折扣已停止,明日再来` : offer;
    baseData.checkDailyRechargeRedDot();
  }
}
register('DailyRechargeForm', DailyRechargeForm);

/**
 * Types only: ties the path to this class in the Screens interface and changes nothing at run
 * time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DAILY_RECHARGE_FROM]: DailyRechargeForm;
  }
}
