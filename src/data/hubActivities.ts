/** Decides which open activities the activity hub lists today. */
import { systemTimeMgr } from '../core/systemTimeMgr';
import { weekDayOf } from '../core/timeUtil';
import { ACTIVITY_ID } from '../define';
import type { GameActivityData } from '../protocols/records';

const OF_HISTORY_SHOP = [
  ACTIVITY_ID.HISTORY_COST_MONEY,
  ACTIVITY_ID.HISTORY_COST_PROPS,
  ACTIVITY_ID.HISTORY_COST_COUPON,
];

/** `beginWeekDay` and `endWeekDay` are two single days on which the activity is listed, not a range. */
export function isListedToday({ activityId, beginWeekDay, endWeekDay }: GameActivityData): boolean {
  if (OF_HISTORY_SHOP.includes(activityId)) return false;
  return !(beginWeekDay || endWeekDay) || [beginWeekDay, endWeekDay].includes(weekDayOf(systemTimeMgr.systemTime));
}
