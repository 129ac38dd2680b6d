/*
 * Shows one award entry as a row with a day picture, its goods and a claim button. `updateItem`
 * ties the tap and the picture to the entry and ends in `refreshItem`, which draws what depends on
 * the award's status and can also run alone.
 */
import { onTap, setPicture } from '../../components/base';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { ACTIVITY_AWARD_RECEIVE_STATUS as STATUS } from '../../define';
import { register, type Sprite } from '../../engine';
import { claimEntry } from '../activity/entryActions';
import { AwardRow } from '../base/rows/AwardRow';
import { firstStatus, goodsOf, ROW_STATES } from './offers';

export class FirstRechargeListItem extends AwardRow<ActivityAwardInfo> {
  daySprite!: Sprite;

  override updateItem(entry: ActivityAwardInfo, index: number): Promise<void> {
    super.updateItem(entry, index);
    // The status is read at the tap, so a row whose award isn't ready sends no claim.
    onTap(this.actionBtn, () => firstStatus(entry) === STATUS.RECEIVE_AWARD && claimEntry(this.actionBtn, entry));
    // Pictures count from 1: index 0 loads recharge_day_1. The row doesn't wait for it.
    void setPicture(this.daySprite, `image/form/recharge/recharge_day_${index + 1}`);
    return this.refreshItem(entry);
  }

  override refreshItem(entry: ActivityAwardInfo): Promise<void> {
    return this.showAward({ state: ROW_STATES[firstStatus(entry)], text: '', action: '领取', goods: goodsOf(entry) });
  }
}
register('FirstRechargeListItem', FirstRechargeListItem);
