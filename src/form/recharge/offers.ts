/** States, prices and purchases of the first-recharge, first-pay and daily offers. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { hasEndedBy } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import type { Offer } from '../../data/billTags';
import { awardRecords } from '../../data/items';
import {
  ACTIVITY_EXCHANGE_TYPE,
  ACTIVITY_ID,
  DAILY_RECHARGE_RMB_DATA,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  RECHARGE_TYPE,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../define';
import { ACTIVITY_INDEX } from '../../define/client';
import { purchase } from '../../payment/purchase';

/**
 * Names the row state for each status of an award. `FirstRechargeListItem` looks it up with the
 * result of `firstStatus`, so a new status needs an entry here.
 */
export const ROW_STATES = {
  [STATUS.RECEIVE_AWARD]: 'ready',
  [STATUS.NOT_FINISHED]: 'unmet',
  [STATUS.RECEIVED]: 'done',
} as const;

/** 1 is the offer of `FirstRechargeForm`, 2 that of `FirstPayForm`. */
export const firstOffer = (index: 1 | 2) =>
  analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.FIRST_RECHARGE_RMB, index);

/**
 * Uses the same activity and index as `isOnSale`, so the offer on show and the test of its end
 * stay in step.
 */
export const dailyOffer = () =>
  analysesActivityConfig.getActivityInfoByActivityIndex(
    ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB.ALL_PLAYERS,
  );

export const firstStatus = (entry: ActivityAwardInfo): STATUS =>
  activityServerData.checkActivityAwardReceiveStatus(entry);

/**
 * An entry whose exchange type isn't AWARD gives an empty list, so a row can show the result
 * without a check of its own.
 */
export const goodsOf = (entry: ActivityAwardInfo) =>
  entry.activityExchangeType === ACTIVITY_EXCHANGE_TYPE.AWARD ? awardRecords(entry.arrAwardPropInfoList) : [];

/** The price is the last number among the conditions of an offer. */
export const priceIn = (values: Record<number, unknown> = {}): number =>
  Object.values(values).findLast((value) => typeof value === 'number') ?? 0;

/**
 * The offer to test follows from the award: `awardIndex` 0 belongs to offer 1 and any other to
 * offer 2, numbered as in `firstOffer`.
 */
export const buyFirst = (yuan: number, awardIndex: number) =>
  purchase(
    { yuan, rechargeType: RECHARGE_TYPE.RMB, activityId: ACTIVITY_ID.FIRST_RECHARGE_RMB, awardIndex },
    { isOnSale: (time) => !hasEndedBy(time, ACTIVITY_ID.FIRST_RECHARGE_RMB, awardIndex ? 2 : 1) },
  );

/**
 * Single packs and the bundle share this shape, so that either can stand in the other's
 * `overlaps`.
 */
const packOf = (yuan: number, awardIndex: number): Offer => {
  return { yuan, rechargeType: RECHARGE_TYPE.RMB, activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, awardIndex };
};
/**
 * The price is the entry's own DAILY_PAY_RMB condition, or 0 yuan when it has none.
 */
const dailyPack = ({ verifyAwardValues, awardIndex }: ActivityAwardInfo) =>
  packOf(verifyAwardValues[KEY.DAILY_PAY_RMB] ?? 0, awardIndex);
/**
 * The bundle of all packs. Its price is a constant, not the sum of the packs.
 */
const ALL_PACKS = packOf(DAILY_RECHARGE_RMB_DATA.dailyPayRmb, DAILY_RECHARGE_RMB_DATA.awardIndex);

/**
 * Tests the time that is passed in, not the clock, and serves the single packs and the bundle
 * alike.
 */
const isOnSale = (time: number) =>
  !hasEndedBy(time, ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB.ALL_PLAYERS);

/**
 * Names the bundle as overlapping, the mirror of `buyAllPacks`. Other single packs aren't named,
 * so they don't count as overlaps of this one.
 */
export const buyDailyPack = (pack: ActivityAwardInfo) => purchase(dailyPack(pack), { isOnSale, overlaps: [ALL_PACKS] });
/**
 * The packs are looked up at the time of purchase. When the daily offer isn't found, `overlaps` is
 * undefined.
 */
export const buyAllPacks = () =>
  purchase(ALL_PACKS, { isOnSale, overlaps: dailyOffer()?.arrActivityAwardInfoList.map(dailyPack) });
