/** Gifts for real money: awards of activities that can be claimed once their payment has a bill. */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../config/records/activity';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { isOwedFromBefore, isPaidFor, isSoldForMoney, periodOf, takenCount } from '../data/activityEntries';
import { awardRecords } from '../data/items';
import { onDevice } from '../data/onDevice';
import { logicClient } from '../net/LogicClient';
import { refusalAsReply, succeeded } from '../net/success';
import type { PaidGoods } from './paidGoods';

/** When each gift was last taken here. Some servers forget it as soon as the gift is sold anew. */
const takenTimes = onDevice<Readonly<Record<string, number | undefined>>>('giftsTaken');

/** The gift that the player chose last. A bill doesn't tell it from one with the same number and price beside it. */
const chosen = onDevice<string>('giftChosen');

const nameOf = ({ uniqueId, awardIndex }: ActivityAwardInfo) => [uniqueId, awardIndex].join();

/** Call this before the player pays for a gift. */
export const noteChosen = (gift: ActivityAwardInfo): void => chosen.set(nameOf(gift));

const claim = ({ uniqueId = 0, awardIndex }: ActivityAwardInfo) =>
  logicClient.ApiReceiveGameActivityReward(uniqueId, awardIndex);

async function take(gift: ActivityAwardInfo): ReturnType<typeof claim> {
  if (!isSoldForMoney(gift)) return claim(gift);
  const name = nameOf(gift);
  const note = (time?: number) => takenTimes.set({ ...takenTimes.get(), [name]: time });
  const before = takenTimes.get()?.[name];
  // Noted at once: if the reply gets lost, the server has given it all the same.
  note(systemTimeMgr.systemTime);
  const reply = await claim(gift);
  const answer = refusalAsReply(reply);
  if (answer.isSucc && !succeeded(answer)) note(before);
  return reply;
}

export function giftOf(gift: ActivityAwardInfo): PaidGoods {
  const taken = takenCount(gift);
  // Each day, week or month the count begins anew.
  const { beginTime } = periodOf(analysesActivityConfig.getActivityInfoById(gift.uniqueId ?? 0));
  return {
    state: ['gift', gift.uniqueId, gift.awardIndex, beginTime, taken].join(),
    take: () => take(gift),
    content: awardRecords(gift.arrAwardPropInfoList),
    isTaken: () => takenCount(gift) > taken,
  };
}

/** A refusal is final, so it is asked for only once. */
function owedGiftOf(gift: ActivityAwardInfo): PaidGoods {
  const goods = giftOf(gift);
  return { ...goods, state: `owed ${goods.state}`, isOwed: true };
}

/** The tables may still hold last season's gift with the same numbers and price: its bill would be the same. */
const isOfThisSeason = ({ activityId = 0, uniqueId }: ActivityAwardInfo) =>
  analysesActivityConfig.getActivityInfoByActivityId(activityId).some((info) => info.uniqueId === uniqueId);

export function giftsToClaim(): PaidGoods[] {
  const gifts = Object.values(analysesActivityConfig.getActivityInfos()).flatMap(
    (info) => info.arrActivityAwardInfoList,
  );
  const times = takenTimes.get() ?? {};
  const owed = gifts.filter((gift) => isOwedFromBefore(gift, times[nameOf(gift)]));
  const isChosen = (gift: ActivityAwardInfo) => Number(nameOf(gift) === chosen.get());
  const paid = gifts.filter(isPaidFor).sort((a, b) => isChosen(b) - isChosen(a));
  return [...paid.filter(isOfThisSeason).map(giftOf), ...owed.filter(isOfThisSeason).map(owedGiftOf)];
}
