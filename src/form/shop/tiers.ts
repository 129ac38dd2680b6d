/** Ingots are sold in fixed amounts, called tiers. A tier's first purchase in each month brings extra awards. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import type { RechargeInfo } from '../../config/records/role';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { HOUR } from '../../core/timeUtil';
import { hasEndedBy, periodOf } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { onDevice } from '../../data/onDevice';
import { ACTIVITY_ID, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';

const [ID, INDEX] = [ACTIVITY_ID.MONTH_DOUBLE_RECHARGE, 1];

export const doubleActivity = () =>
  hasEndedBy(systemTimeMgr.systemTime, ID, INDEX)
    ? null
    : analysesActivityConfig.getActivityInfoByActivityIndex(ID, INDEX);

/** When tiers were last paid for here, by their ingots: a bill may come minutes later, or within an hour at worst. */
const paidTimes = onDevice<Readonly<Record<number, number | undefined>>>('tiersPaid');

export const noteTierPaid = ({ money }: RechargeInfo): void =>
  paidTimes.set({ ...paidTimes.get(), [money]: systemTimeMgr.systemTime });

/** The extra awards for a tier's first purchase; empty when the player has bought the tier in this period. */
export function doubleEntries({ money }: RechargeInfo): ActivityAwardInfo[] {
  const activity = doubleActivity();
  const { beginTime, endTime } = periodOf(activity);
  const isPaid = (paidTimes.get()?.[money] ?? 0) >= Math.max(beginTime, systemTimeMgr.systemTime - HOUR);
  const bills = activityServerData.getRechargeDataListByPayMoney(beginTime, endTime, money);
  if (!activity || isPaid || bills.length > 0) return [];
  return activity.arrActivityAwardInfoList.filter((entry) => entry.verifyAwardValues[KEY.PAY_MONEY] === money);
}
