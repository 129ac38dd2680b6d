/**
 * A paid month card arrives in the bag as a prop, and the client has to use this prop to begin the card. It does so when a
 * message tells the bill. What was paid while the player was away begins when the list of bills is loaded.
 */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import { EventListener } from '../core/EventListener';
import { MathUtil } from '../core/mathUtil';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { DAY } from '../core/timeUtil';
import { activityServerData } from '../data/activityServerData';
import { readTag } from '../data/billTags';
import { paidAt } from '../data/billTimes';
import { heldCount } from '../data/items';
import { roleValue } from '../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL, ACTIVITY_AWARD_VERIFY_TYPE as KEY, RECHARGE_TYPE } from '../define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../define/client';
import { logicClient } from '../net/LogicClient';
import type { RechargeData } from '../protocols/records';

type MonthCard = (typeof DIST_MONTH_CARD_LEVEL)[number];

/** The tags of the bills whose cards have begun since the login. */
const begun = new Set<string>();
const listener = {};

function cardOf({ billTag }: RechargeData): MonthCard | undefined {
  const { rechargeType, activityId, awardIndex } = readTag(billTag);
  if (rechargeType !== RECHARGE_TYPE.MONTH) return undefined;
  const tiers = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, 1)?.arrActivityAwardInfoList;
  const tier = tiers?.find((one) => one.awardIndex === awardIndex);
  return DIST_MONTH_CARD_LEVEL[tier?.verifyAwardValues[KEY.MONTH_CARD_LEVEL] ?? 0];
}

function begin(bill: RechargeData, { propID }: MonthCard): void {
  begun.add(bill.billTag);
  void logicClient.ApiRequestUsePropData(MathUtil.hex2int(propID), 1);
}

function beginPaidCard(bill: RechargeData): void {
  const card = cardOf(bill);
  if (card && !begun.has(bill.billTag)) begin(bill, card);
}

/** Whether a paid card lies in the bag, and none of its kind runs. An older bill's card has begun, and ended since. */
function isResting(bill: RechargeData, { propID, baseId, dayCount }: MonthCard): boolean {
  const now = systemTimeMgr.systemTime;
  const isRecent = paidAt(bill) + dayCount * DAY > now;
  return isRecent && heldCount(propID) > 0 && roleValue(baseId) < now && !begun.has(bill.billTag);
}

function beginRestingCards(): void {
  const bills = activityServerData.getRechargeDataList();
  for (const card of Object.values(DIST_MONTH_CARD_LEVEL)) {
    const bill = bills.find((one) => cardOf(one) === card && isResting(one, card));
    if (bill) begin(bill, card);
  }
}

/** Call this at every login. */
export function watchMonthCards(): void {
  EventListener.targetOff(listener);
  begun.clear();
  const onBills = (_day: unknown, bill: RechargeData | null) => (bill ? beginPaidCard(bill) : beginRestingCards());
  EventListener.on(NOTIFY.NOTIFY_UPDATE_RECHARGE_DATA, onBills, listener);
}
