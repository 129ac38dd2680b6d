/*
 * Drives the row of one daily pack. updateItem sets what depends on the pack and its position,
 * namely taps, price and picture, and then calls refreshItem for what changes with purchases. The
 * receive status, mapped through ROW_STATES, decides whether the row offers buying or claiming.
 */
import { onTap, setPicture } from '../../components/base';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { describeEntry, periodOf } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { onClaim } from '../../dialog/claim';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { takeGift } from '../../payment/paidGoods';
import { AwardRow } from '../base/rows/AwardRow';
import { showYuan } from '../base/yuan';
import { buyDailyPack, dailyOffer, goodsOf, ROW_STATES } from './offers';

/** One pack of the day. The player buys it first, and can then claim its content. */
export class DailySingleListItem extends AwardRow<ActivityAwardInfo> {
  packSprite!: Sprite;
  rechargeRmbBtn!: Button;
  rechargeValueLabel!: Label;
  douYinNode!: Node;

  /**
   * Both handlers hold this pack, so they have to be set again when the row gets another one.
   */
  override updateItem(pack: ActivityAwardInfo, index: number): Promise<void> {
    super.updateItem(pack, index);
    const yuan = pack.verifyAwardValues[KEY.DAILY_PAY_RMB] ?? 0;
    onClaim(this.actionBtn, () => takeGift(pack), { holdsRefused: true });
    onTap(this.rechargeRmbBtn, () => buyDailyPack(pack));
    showYuan(this, yuan, `￥${yuan}元`);
    // Pictures count from 1, so index 0 loads icon1. The loading isn't awaited, so it doesn't hold
    // up the rest of the row.
    void setPicture(this.packSprite, `texture/form/daily/icon${index + 1}`);
    return this.refreshItem(pack);
  }

  /**
   * Touches neither taps nor picture, so the status can be redrawn without setting up the row
   * again.
   */
  override refreshItem(pack: ActivityAwardInfo): Promise<void> {
    const { beginTime, endTime } = periodOf(dailyOffer());
    const state = ROW_STATES[activityServerData.checkDailyRechargeAwardReceiveStatus(pack, beginTime, endTime)];
    // Zero and a missing price both read as free.
    const text = pack.verifyAwardValues[KEY.DAILY_PAY_RMB] ? describeEntry(pack) : '免费';
    this.rechargeRmbBtn.node.active = state === 'unmet';
    // An unmet row has an empty action text because the buy button takes that role. In the other
    // states the buy button is hidden and the action reads 领取.
    return this.showAward({ state, text, action: state === 'unmet' ? '' : '领取', goods: goodsOf(pack) });
  }
}
register('DailySingleListItem', DailySingleListItem);
