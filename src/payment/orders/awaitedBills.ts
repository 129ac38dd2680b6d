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
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, RECHARGE_TYPE } from '../../define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../define/client';
import { timers } from '../../engine';
import { logicClient } from '../../net/LogicClient';

interface Awaited {
  tag: string;
  /**
   * When the host was asked or the money was taken: seconds of the server's clock, since the device's may be wrong or
   * be set back. Missing until the next login if that clock was not known then: the order does not grow older meanwhile.
   */
  since?: number;
  /** True until the host has said whether the order is paid. */
  isOpen?: boolean;
  /** True if the player may have paid, and the hall server has not credited that so far. */
  isRefused?: boolean;
  /** True once the bill has arrived. This is stored because the list of bills is emptied every day or month. */
  hasBill?: boolean;
}

/** "unheard": nobody has said in time whether the order is paid, or will be credited. A bill can still show it. */
export type OrderState = 'paid' | 'open' | 'unheard';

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

const stored = () => local.getGlobalData<Awaited[]>(STORED_AS) ?? [];
const store = (orders: Awaited[]) => local.setGlobalData(STORED_AS, orders);

/** Whether both tags stand for the same offer to the same player, no matter when it was ordered. */
export function isSameOffer(one: string, other: string): boolean {
  const [first, second] = [readTag(one), readTag(other)];
  return (['uin', 'rechargeType', 'yuan', 'activityId', 'awardIndex'] as const).every(
    (key) => first[key] === second[key],
  );
}

/**
 * Whether the order's bill has arrived. Its tag may be written a little later than the order's. A bill that is older
 * belongs to an earlier order, and so does one that is much newer: the device's clock was set back since.
 */
function findBill(tag: string): boolean {
  const ordered = readTag(tag).time;
  return activityServerData.getRechargeDataList().some(({ billTag }) => {
    const { time } = readTag(billTag);
    return isSameOffer(billTag, tag) && ordered <= time && time <= ordered + LONGEST_PAYMENT;
  });
}

const serverTime = () => (systemTimeMgr.isSet ? systemTimeMgr.systemTime : undefined);

/** Whether the order is less than `seconds` old. `abs`, because the server's clock may have been set back. */
const isWithin = (seconds: number, { since }: Awaited, now = serverTime()) =>
  since === undefined || now === undefined || Math.abs(now - since) < seconds;

function keep(order: Omit<Awaited, 'since'>): void {
  const others = stored().filter((one) => isWithin(LONGEST_WAIT, one) && one.tag !== order.tag);
  store([...others, { ...order, since: serverTime() }]);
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
  keep({ tag, isOpen: true });
  underWay.add(tag);
  try {
    return await askHost();
  } finally {
    underWay.delete(tag);
  }
}

/** Call this when the host has answered. If the order is paid, call `awaitBill` as well. */
export const closeOrder = (tag: string): void => store(stored().filter((one) => one.tag !== tag || !one.isOpen));

/** Call this when the player has paid. Ingots are not stored, since they may be bought any number of times. */
export function awaitBill(tag: string): void {
  if (isTag(tag) && readTag(tag).rechargeType !== RECHARGE_TYPE.MONEY) keep({ tag });
}

/** Call this when the hall server hasn't credited an order that the player may have paid. It may do so later. */
export function doubtBill(tag: string): void {
  const isRecent = Math.abs(TimeUtil.getTimestamp() - readTag(tag).time) < LONGEST_WAIT;
  if (isRecent) keep({ tag, isRefused: true });
  else expectNoBill(tag);
}

/** Call this when nobody waits for this order any more. Others for the same offer stay, as they may be paid. */
export function expectNoBill(tag: string): void {
  const others = stored().filter((one) => one.tag !== tag);
  if (others.length < stored().length) store(others);
}

function stateOf(order: Awaited): OrderState {
  if (order.isRefused) return 'unheard';
  if (!order.isOpen) return 'paid';
  return underWay.has(order.tag) && isWithin(USUAL_PAYMENT, order) ? 'open' : 'unheard';
}

export interface Arrival {
  /** Whether the paid goods have arrived, for offers whose bill alone does not show that. */
  isThere?(): boolean;
  /** When the season began that `isThere` is about. For orders from before, the bill is used instead. */
  seasonStart?: number;
}

/** An earlier order for one of these offers, if its goods may still arrive. */
export function awaitedOrder(offers: readonly Offer[], { isThere, seasonStart = 0 }: Arrival) {
  const tags = offers.map(tagFor);
  const hasArrived = (one: Awaited) =>
    isThere && (one.since ?? seasonStart) >= seasonStart ? isThere() : one.hasBill || findBill(one.tag);
  const orders = stored()
    .filter((one) => tags.some((tag) => isSameOffer(one.tag, tag)) && isWithin(LONGEST_WAIT, one))
    .filter((one) => !hasArrived(one))
    .map((one) => ({ tag: one.tag, state: stateOf(one) }));
  const inState = (state: OrderState) => orders.find((one) => one.state === state);
  return inState('paid') ?? inState('open') ?? inState('unheard');
}

/** The player's latest order of which nobody has said yet whether it is paid. */
export const latestOpenOrder = (uin: number): string | undefined =>
  stored().findLast((one) => one.isOpen && readTag(one.tag).uin === uin && isWithin(LONGEST_WAIT, one))?.tag;

function noteBills(): void {
  const orders = stored();
  const isNew = (one: Awaited) => !one.hasBill && findBill(one.tag);
  if (orders.some(isNew)) store(orders.map((one) => (isNew(one) ? { ...one, hasBill: true } : one)));
  // The bill's tag may be written later than the order's, and so need not be the same.
  for (const tag of activityServerData.arrRechargeMaskDataList.filter(findBill)) {
    activityServerData.deleteRechargeMask(tag);
  }
}

/** Whether the client still lacks what shows that an order was paid: its bill, or the price's place among first payments. */
function isUnproven({ tag, hasBill }: Awaited): boolean {
  const { activityId, awardIndex, yuan } = readTag(tag);
  if (!hasBill || activityId !== ACTIVITY_ID.FIRST_RECHARGE_RMB) return !hasBill;
  const first = awardIndex
    ? activityServerData.getFirstPayRmbData(yuan)
    : activityServerData.getFirstRechargeRmbData(yuan);
  return first === undefined;
}

const isOwn = ({ tag }: Awaited) => readTag(tag).uin === roleServerData.getCurrentUin();

/** A server may tell what the player has paid today without the bill itself, or without the lists of first payments. */
EventListener.on(
  NOTIFY.NOTIFY_UPDATE_RECHARGE_DATA,
  (today) => {
    noteBills();
    // The event also follows a request for the bills, and then carries nothing.
    const isTold = today !== null;
    if (isTold && stored().some((one) => isOwn(one) && isWithin(LONGEST_WAIT, one) && isUnproven(one)))
      void fetchBills();
  },
  {},
);

/** Asks the server for the bills, since the message about a new one may have been lost. */
export async function fetchBills(): Promise<void> {
  await logicClient.getRechargeRecordListByTime();
  noteBills();
}

/**
 * Makes `baseData` ask for this bill every few seconds while the player is in the town, even if the payment is said to
 * have failed. This ends after ten minutes: a later bill arrives as a message from the server.
 */
export function pollForBill(tag: string): void {
  if (!tag) return;
  activityServerData.arrRechargeMaskDataList.push(tag);
  timers.after(LONGEST_PAYMENT * 1000, () => activityServerData.deleteRechargeMask(tag));
}
