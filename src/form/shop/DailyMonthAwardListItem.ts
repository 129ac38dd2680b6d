/*
 * Draws one row of the daily awards and lets the player claim it. updateItem ties the button and
 * the picture to the milestone, then leaves the state, text and goods to refreshItem, which can
 * also run alone when only the state has changed.
 */
import { setPicture } from '../../components/base';
import { awardRecords } from '../../data/items';
import { DIST_MONTH_CARD_LEVEL } from '../../define';
import { onClaim } from '../../dialog/claim';
import { register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { AwardRow } from '../base/rows/AwardRow';
import type { Milestone } from '../base/rows/MilestoneRow';
import { dailyState, isRunning } from './monthCards';

export class DailyMonthAwardListItem extends AwardRow<Milestone> {
  cardSprite!: Sprite;

  override updateItem(step: Milestone, index: number): Promise<void> {
    super.updateItem(step, index);
    // Whether the card still runs is checked at the tap, since it can expire while the list is
    // open. In that case no request is sent, and the row is just drawn again.
    const take = () =>
      isRunning(step.goal)
        ? logicClient.ApiRequestGetAward(step.awardType, step.awardIndex)
        : void this.refreshItem(step);
    onClaim(this.actionBtn, take, { prefix: '领取错误', holdsRefused: true });
    // Not awaited, so a slow picture doesn't hold up the row. The milestone's goal is the card's
    // level and picks both picture and name.
    void setPicture(this.cardSprite, `image/form/shop/month_card_reward_${step.goal}`);
    return this.refreshItem(step);
  }

  override refreshItem(step: Milestone): Promise<void> {
    return this.showAward({
      state: dailyState(step),
      text: `${DIST_MONTH_CARD_LEVEL[step.goal]?.monthLevelName ?? ''}每日奖励`,
      action: '领取',
      goods: awardRecords(step.arrAwardPropInfoList),
    });
  }
}
register('DailyMonthAwardListItem', DailyMonthAwardListItem);
