/** Month cards: how long they run, their daily awards, and their purchase. */
import type { ActivityAwardInfo } from '../../config/records/activity';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { hasEndedBy } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL, ACTIVITY_AWARD_VERIFY_TYPE as KEY, RECHARGE_TYPE } from '../../define';
import { purchase } from '../../payment/purchase';
import type { Milestone } from '../base/rows/MilestoneRow';

/**
 * A level without an entry in `DIST_MONTH_CARD_LEVEL` is looked up under base ID 0.
 */
export const expiryOf = (level: number): number =>
  roleServerData.getRoleBaseValueById(DIST_MONTH_CARD_LEVEL[level]?.baseId ?? 0);

/**
 * The moment of expiry still counts: with an expiry of 1000, the card runs at 1000 and no longer
 * at 1001.
 */
export const isRunning = (level: number): boolean => expiryOf(level) >= systemTimeMgr.systemTime;

/** The state of a month card's daily award. `goal` holds the card's level. */
export function dailyState({ goal, awardType, awardIndex }: Milestone): 'unmet' | 'ready' | 'done' {
  // Checked before the claim, so a card that has run out is unmet even if its award was claimed.
  if (!isRunning(goal)) return 'unmet';
  return activityServerData.checkIsGetAward(awardType, awardIndex) ? 'done' : 'ready';
}

/**
 * Takes the price in yuan from the tier's conditions, or 0 if it is missing there. `isOnSale` gets
 * the time as an argument, so `purchase` decides for which moment the sale is checked.
 */
export function buyMonthCard(tier: ActivityAwardInfo): Promise<unknown> {
  const { activityId = 0, activityIndex = 0, awardIndex, verifyAwardValues } = tier;
  const yuan = verifyAwardValues[KEY.MONTH_CARD_RMB] ?? 0;
  return purchase(
    { yuan, rechargeType: RECHARGE_TYPE.MONTH, activityId, awardIndex },
    { isOnSale: (time) => !hasEndedBy(time, activityId, activityIndex), failedToast: '本次充值已取消' },
  );
}
