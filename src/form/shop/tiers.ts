/** The amounts in which ingots are sold. The first purchase of each in a month brings an extra. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import type { RechargeInfo } from '../../config/records/role';
import { activityServerData } from '../../data/activityServerData';
import { ACTIVITY_ID, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { periodOf } from '../activity/entries';

export const doubleActivity = () =>
  analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.MONTH_DOUBLE_RECHARGE, 1);

/** None once the tier has been bought in this period. */
export function doubleEntries({ money }: RechargeInfo): ActivityAwardInfo[] {
  const activity = doubleActivity();
  const { beginTime, endTime } = periodOf(activity);
  if (!activity || activityServerData.getRechargeDataListByPayMoney(beginTime, endTime, money).length > 0) return [];
  return activity.arrActivityAwardInfoList.filter((entry) => entry.verifyAwardValues[KEY.PAY_MONEY] === money);
}
