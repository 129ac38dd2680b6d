/**
 * What the player has paid for while its bill is still on its way. Until then nothing else rests the button that sold
 * it, so it is not sold again. Kept on the device: a reload of the page must not sell it again either.
 */
import { local } from '../../core/local';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { HOUR } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { type Offer, readTag, tagFor } from '../../data/billTags';
import { RECHARGE_TYPE } from '../../define';

interface Awaited {
  tag: string;
  /** When the money was taken, by the server's clock. */
  since: number;
}

const STORED_AS = 'awaitedBills';
/**
 * Hosts tell the hall within seconds, and try again for some minutes. An order that is not credited after an hour is a
 * matter for the support, and must not close an offer that the player may want again tomorrow.
 */
const LONGEST_WAIT = HOUR;

const stored = () => local.getGlobalData<Awaited[]>(STORED_AS) ?? [];

/** The same player, kind, sum and entry. */
function isSameOffer(one: string, other: string): boolean {
  const [first, second] = [readTag(one), readTag(other)];
  return (['uin', 'rechargeType', 'yuan', 'activityId', 'awardIndex'] as const).every(
    (key) => first[key] === second[key],
  );
}

/** An earlier bill for the same offer is that of an earlier payment. */
const hasBill = (tag: string) =>
  activityServerData
    .getRechargeDataList()
    .some(({ billTag }) => isSameOffer(billTag, tag) && readTag(billTag).time >= readTag(tag).time);

/** The server's clock may have been set, either way. */
const isRecent = ({ since }: Awaited) => Math.abs(systemTimeMgr.systemTime - since) < LONGEST_WAIT;

/** The money for the order with this tag is taken. Plain ingots can be bought as often as one likes. */
export function awaitBill(tag: string): void {
  if (readTag(tag).rechargeType === RECHARGE_TYPE.MONEY) return;
  const others = stored().filter((one) => isRecent(one) && one.tag !== tag);
  local.setGlobalData(STORED_AS, [...others, { tag, since: systemTimeMgr.systemTime }]);
}

/** There will be none: the money was not taken after all. Another order of the same offer may still have been paid. */
export function expectNoBill(tag: string): void {
  const others = stored().filter((one) => one.tag !== tag);
  if (others.length < stored().length) local.setGlobalData(STORED_AS, others);
}

/** `isThere` speaks for what comes after its bill. */
export function isAwaited(offer: Offer, isThere?: () => boolean): boolean {
  const tag = tagFor(offer);
  return stored().some((one) => isSameOffer(one.tag, tag) && isRecent(one) && !(isThere?.() ?? hasBill(one.tag)));
}
