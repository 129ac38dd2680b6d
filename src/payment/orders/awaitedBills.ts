/**
 * Orders for real money whose bill has not arrived yet. A bill is the server's record of a payment, and only the bill
 * disables an offer that can be bought once. Until it arrives, this list keeps the player from paying twice. An order
 * is stored on the device before the host is asked for the money, since the game may be closed while the player pays.
 */
import { EventListener } from '../../core/EventListener';
import { local } from '../../core/local';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { HOUR, TimeUtil } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { isTag, type Offer, readTag, tagFor } from '../../data/billTags';
import { orderedAt, paidAt } from '../../data/billTimes';
import { RECHARGE_TYPE } from '../../define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../define/client';
import { timers } from '../../engine';
import { type Step, type StoredOrder, stateAfter } from './steps';

/**
 * What a player learns who taps an offer that he has ordered already. "unheard": nobody has said in time whether the
 * order is paid, or will be credited. A bill can still show it.
 */
export type Outlook = 'paid' | 'open' | 'unheard';

const STORED_AS = 'awaitedBills';
/**
 * Seconds for which an order waits for its bill. Hosts report a payment to the hall server within seconds, or within
 * minutes at worst. After an hour only the support can help, and the player must be able to buy the offer again.
 */
const LONGEST_WAIT = HOUR;
/** Seconds after which nobody expects the player to finish a payment. */
const LONGEST_PAYMENT = 10 * 60;
/** Most players have paid by then. Who can still tap an offer after so many seconds may order it again. */
const USUAL_PAYMENT = 60;

/** Tags of the orders that their host can still answer. */
const underWay = new Set<string>();

const stored = () => local.getGlobalData<StoredOrder[]>(STORED_AS) ?? [];
const store = (orders: StoredOrder[]) => local.setGlobalData(STORED_AS, orders);

/** Whether both tags stand for the same offer to the same player, no matter when it was ordered. */
export function isSameOffer(one: string, other: string): boolean {
  const [first, second] = [readTag(one), readTag(other)];
  return (['uin', 'rechargeType', 'yuan', 'activityId', 'awardIndex'] as const).every(
    (key) => first[key] === second[key],
  );
}

/**
 * Whether the order's bill has arrived. Its tag may be written a little later than the order's. A bill that is older
 * belongs to an earlier order, and so does one that is much newer: the device's clock was set back since. If the clock of
 * the bill's tag is unknown, only the server tells which bill is the later one.
 */
function findBill({ tag, isTagUnknown }: Pick<StoredOrder, 'tag' | 'isTagUnknown'>): boolean {
  const ordered = readTag(tag).time;
  return activityServerData.getRechargeDataList().some((bill) => {
    const { time } = readTag(bill.billTag);
    const fits = ordered <= time && time <= ordered + LONGEST_PAYMENT;
    // The client's clock may be a second ahead of the server's.
    return isSameOffer(bill.billTag, tag) && (fits || (isTagUnknown && orderedAt(tag) <= paidAt(bill) + 1));
  });
}

const isBilled = (order: StoredOrder) => order.state === 'billed' || findBill(order);

const serverTime = () => (systemTimeMgr.isSet ? systemTimeMgr.systemTime : undefined);

/** Whether the order is less than `seconds` old. `abs`, because the server's clock may have been set back. */
const isWithin = (seconds: number, { since }: StoredOrder, now = serverTime()) =>
  since === undefined || now === undefined || Math.abs(now - since) < seconds;

/** Takes a step with an order. Unless its bill is there, the wait for that begins anew. */
function take(step: Step, tag: string, more?: Pick<StoredOrder, 'isTagUnknown'>): void {
  const order = stored().find((one) => one.tag === tag);
  const state = stateAfter(step, order?.state);
  const since = state === 'billed' ? order?.since : serverTime();
  const others = stored().filter((one) => one.tag !== tag && isWithin(LONGEST_WAIT, one));
  store(state === 'none' ? others : [...others, { ...order, ...more, tag, since, state }]);
}

/** At the login the server's clock is known: the wait for the orders that were kept before begins now. */
function dateOrders(): void {
  const orders = stored();
  if (orders.some(({ since }) => since === undefined)) {
    store(orders.map((one) => ({ ...one, since: one.since ?? serverTime() })));
  }
}
EventListener.on(NOTIFY.LOAD_ROLE_COMPLETE, dateOrders, {});

/** Asks the host for the money. `closeOrder` ends the order once the answer is known. */
export async function placeOrder<T>(tag: string, askHost: () => Promise<T>): Promise<T> {
  take('place', tag);
  underWay.add(tag);
  try {
    return await askHost();
  } finally {
    underWay.delete(tag);
  }
}

/** Call this when the host has answered. If the order is paid, call `awaitBill` as well. */
export const closeOrder = (tag: string): void => take('close', tag);

/** Call this when the player has paid. Ingots are not stored, since they may be bought any number of times. */
export function awaitBill(tag: string, more?: Pick<StoredOrder, 'isTagUnknown'>): void {
  if (isTag(tag) && readTag(tag).rechargeType !== RECHARGE_TYPE.MONEY) take('pay', tag, more);
}

/** Whether the bill of an order that is so old may still be on its way. */
export const isRecent = (tag: string): boolean => Math.abs(TimeUtil.getTimestamp() - readTag(tag).time) < LONGEST_WAIT;

/** Call this when the hall server hasn't credited an order that the player may have paid. It may do so later. */
export function doubtBill(tag: string): void {
  if (isRecent(tag)) take('doubt', tag);
  else expectNoBill(tag);
}

/** Call this when nobody waits for this order any more. Others for the same offer stay, as they may be paid. */
export function expectNoBill(tag: string): void {
  const others = stored().filter((one) => one.tag !== tag);
  if (others.length < stored().length) store(others);
}

function outlookOf(order: StoredOrder): Outlook {
  if (order.state === 'doubted') return 'unheard';
  if (order.state !== 'open') return 'paid';
  return underWay.has(order.tag) && isWithin(USUAL_PAYMENT, order) ? 'open' : 'unheard';
}

/** An earlier order for one of these offers, if its bill may still arrive. */
export function awaitedOrder(offers: readonly Offer[]) {
  const tags = offers.map(tagFor);
  const orders = stored()
    .filter((one) => tags.some((tag) => isSameOffer(one.tag, tag)) && isWithin(LONGEST_WAIT, one))
    .filter((one) => !isBilled(one))
    .map((one) => ({ tag: one.tag, outlook: outlookOf(one) }));
  const find = (outlook: Outlook) => orders.find((one) => one.outlook === outlook);
  return find('paid') ?? find('open') ?? find('unheard');
}

/** The latest of these orders of which nobody has said yet whether it is paid. */
export const latestOpenOrder = (isMeant: (tag: string) => boolean): string | undefined =>
  stored().findLast((one) => one.state === 'open' && isMeant(one.tag) && isWithin(LONGEST_WAIT, one))?.tag;

function noteBills(): void {
  for (const order of stored()) if (order.state !== 'billed' && findBill(order)) take('bill', order.tag);
  // The bill's tag may be written later than the order's, and so need not be the same.
  for (const tag of activityServerData.arrRechargeMaskDataList.filter((one) => findBill({ tag: one }))) {
    activityServerData.deleteRechargeMask(tag);
  }
}

EventListener.on(NOTIFY.NOTIFY_UPDATE_RECHARGE_DATA, noteBills, {});

/**
 * Makes `baseData` ask for this bill every few seconds while the player is in the town, even if the payment is said to
 * have failed. This ends after ten minutes: a later bill arrives as a message from the server.
 */
export function pollForBill(tag: string): void {
  if (!tag) return;
  activityServerData.arrRechargeMaskDataList.push(tag);
  timers.after(LONGEST_PAYMENT * 1000, () => activityServerData.deleteRechargeMask(tag));
}
