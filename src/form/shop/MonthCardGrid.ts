/*
 * Draws one tier of month card and handles buying it and claiming its gift. updateItem connects
 * the buttons and fills in the gift, while updateItemAwardStatus sets what depends on time and
 * status. MonthCardItem calls the latter again when the data changes, without rebuilding the rest.
 */
import { onTap, setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { periodOf } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { awardRecords } from '../../data/items';
import {
  ACTIVITY_EXCHANGE_TYPE,
  DIST_MONTH_CARD_LEVEL,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../define';
import { onClaim } from '../../dialog/claim';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { host } from '../../hosts';
import { takeGift } from '../../payment/paidGoods';
import { fillItems } from '../base/PropGrid';
import { showPriced, showYuan } from '../base/yuan';
import { buyMonthCard, expiryOf } from './monthCards';

/** A month card in the shop. Its button buys the card; after that, another one claims the gift that comes with it. */
export class MonthCardGrid extends ScrollListItem<ActivityAwardInfo> {
  nameLabel!: Label;
  descLabel!: Label;
  leftDayLabel!: Label;
  rechargeValueLabel!: Label;
  awardGridNode!: Node;
  awardReceivedNode!: Node;
  douYinNode!: Node;
  bgSprite!: Sprite;
  topSprite!: Sprite;
  cardSprite!: Sprite;
  rechargeRmbBtn!: Button;
  douYinBtn!: Button;
  receiveActivityAwardBtn!: Button;

  override updateItem(tier: ActivityAwardInfo, index: number): unknown {
    // Has to come first: updateItemAwardStatus takes the tier from itemData, not from an argument.
    super.updateItem(tier, index);
    // Both buttons buy the same tier. They differ in how the price is shown, and the host decides
    // which one is visible.
    for (const buy of [this.rechargeRmbBtn, this.douYinBtn]) onTap(buy, () => buyMonthCard(tier));
    onClaim(this.receiveActivityAwardBtn, () => takeGift(tier), { holdsRefused: true });
    this.updateItemAwardStatus();
    const isAward = tier.activityExchangeType === ACTIVITY_EXCHANGE_TYPE.AWARD;
    // Tiers with another exchange type have no award list to show, so the places get an empty
    // list.
    return fillItems(this.awardGridNode, isAward ? awardRecords(tier.arrAwardPropInfoList) : []);
  }

  updateItemAwardStatus(): void {
    const tier = this.itemData;
    // The status can be updated before the grid has been given a tier; there is nothing to draw
    // then.
    if (!tier) return;
    // A tier's conditions are stored by type of condition. One that is missing falls back to level
    // 0, price 0 or a limit of one purchase.
    const {
      [KEY.MONTH_CARD_LEVEL]: level = 0,
      [KEY.MONTH_CARD_RMB]: yuan = 0,
      [KEY.MAX_COUNT]: limit = 1,
    } = tier.verifyAwardValues;
    const { beginTime, endTime } = periodOf(analysesActivityConfig.getActivityInfoById(tier.uniqueId ?? 0));
    const status = activityServerData.checkMonthCardAwardReceiveStatus(tier, beginTime, endTime);
    const name = DIST_MONTH_CARD_LEVEL[level]?.monthLevelName ?? '';
    // Read once, so that the test and the subtraction below use the same moment and the time left
    // is always above zero when shown.
    const now = systemTimeMgr.systemTime;
    this.nameLabel.text = name;
    this.descLabel.text = `${name}每天限购${limit}次`;
    this.leftDayLabel.text = expiryOf(level) > now ? `剩余${TimeUtil.formatSpan(expiryOf(level) - now)}` : '';
    // The status picks the purchase, the claim button or the note. For the purchase, a host with a
    // coinsPerYuan rate gets douYinBtn, and one without a rate, or with 0, gets rechargeRmbBtn.
    this.rechargeRmbBtn.node.active = status === STATUS.NOT_FINISHED && !host.coinsPerYuan;
    this.douYinBtn.node.active = status === STATUS.NOT_FINISHED && Boolean(host.coinsPerYuan);
    this.receiveActivityAwardBtn.node.active = status === STATUS.RECEIVE_AWARD;
    this.awardReceivedNode.active = status === STATUS.RECEIVED;
    showYuan(this, yuan);
    // The keys are the middle part of the picture's name. Level 2 gives month_card_bg_2,
    // month_card_top_2 and, for the empty key, month_card_2.
    const parts = {
      bg_: this.bgSprite,
      top_: this.topSprite,
      '': this.cardSprite,
    };
    for (const [part, sprite] of Object.entries(parts))
      void setPicture(sprite, `image/form/shop/month_card_${part}${level}`);
    // The button's picture belongs to the level's usual price. If the tier costs something else,
    // no picture path is passed, just the amount.
    const isUsual = yuan === DIST_MONTH_CARD_LEVEL[level]?.rechargeRmb;
    void showPriced(this.rechargeRmbBtn, yuan, isUsual ? `image/form/shop/month_card_btn_${level}` : '');
  }
}
register('MonthCardGrid', MonthCardGrid);
