/**
 * Writes and reads the tag of a payment. The payment's bill has the same tag. It contains the player, the kind of
 * offer, the price, the activity with its award index, and the time.
 */
import { TimeUtil } from '../core/timeUtil';
import type { RECHARGE_TYPE } from '../define';
import { roleServerData } from './roleServerData';

/** Something that is sold for real money. */
export interface Offer {
  yuan: number;
  rechargeType: RECHARGE_TYPE;
  activityId?: number;
  awardIndex?: number;
}

/** The tag for an order that the player places now. */
export const tagFor = ({ yuan, rechargeType, activityId = 0, awardIndex = 0 }: Offer): string =>
  [roleServerData.getCurrentUin(), rechargeType, yuan, activityId, awardIndex, TimeUtil.getTimestamp()].join('_');

/** Whether a text is a payment's tag. The apps around the client may have tags of another kind for their orders. */
export const isTag = (text: string): boolean => /^\d+_\d+_\d+(\.\d+)?(_\d+){3}$/.test(text);

/** No time in seconds is as great as this. */
const LEAST_MILLISECONDS = 1e11;

/** `time` is in seconds. The apps around the client may write milliseconds. */
export function readTag(tag: string) {
  const [uin = 0, rechargeType = 0, yuan = 0, activityId = 0, awardIndex = 0, time = 0] = tag.split('_').map(Number);
  const seconds = time < LEAST_MILLISECONDS ? time : Math.floor(time / 1000);
  return { uin, rechargeType, yuan, activityId, awardIndex, time: seconds };
}
