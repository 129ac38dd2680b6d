/**
 * What the player has ordered while its bill is still on its way. Until then nothing else rests the button that sold it,
 * so it is not sold again. Kept on the device, from before the host is asked: the game may end while the player pays.
 */
import { EventListener } from '../../core/EventListener';
import { local } from '../../core/local';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { HOUR } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { type Offer, readTag, tagFor } from '../../data/billTags';
import { RECHARGE_TYPE } from '../../define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../define/constant';
import { timers } from '../../engine';
import { logicClient } from '../../net/LogicClient';

interface Awaited {
  tag: string;
  /** When the host was asked, or the money was taken, by the server's clock. */
  since: number;
  /** The host has not said yet whether it is paid. */
  isOpen?: boolean;
  /** The list of bills begins anew with a day or a month: one that has come counts for good. */
  hasBill?: boolean;
}

/** "unheard": nobody will say any more whether it is paid, only its bill. */
export type OrderState = 'paid' | 'open' | 'unheard';

const STORED_AS = 'awaitedBills';
/**
 * Hosts tell the hall within seconds, and try again for some minutes. An order that is not credited after an hour is a
 * matter for the support, and must not close an offer that the player may want again tomorrow.
 */
const LONGEST_WAIT = HOUR;
/** Whoever has not paid after ten minutes does so no more. */
const LONGEST_PAYMENT = 10 * 60;

/** Orders that their host can still answer. */
const underWay = new Set<string>();

const stored = () => local.getGlobalData<Awaited[]>(STORED_AS) ?? [];
const store = (orders: Awaited[]) => local.setGlobalData(STORED_AS, orders);

/** The same player, kind, sum and entry. */
function isSameOffer(one: string, other: string): boolean {
  const [first, second] = [readTag(one), readTag(other)];
  return (['uin', 'rechargeType', 'yuan', 'activityId', 'awardIndex'] as const).every(
    (key) => first[key] === second[key],
  );
}

/** An earlier bill for the same offer is that of an earlier payment. */
const findBill = (tag: string) =>
  activityServerData
    .getRechargeDataList()
    .some(({ billTag }) => isSameOffer(billTag, tag) && readTag(billTag).time >= readTag(tag).time);

/** The server's clock may have been set, either way. */
const isWithin = (seconds: number, { since }: Awaited) => Math.abs(systemTimeMgr.systemTime - since) < seconds;

function keep(order: Omit<Awaited, 'since'>): void {
  const others = stored().filter((one) => isWithin(LONGEST_WAIT, one) && one.tag !== order.tag);
  store([...others, { ...order, since: systemTimeMgr.systemTime }]);
}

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

/** Its host has answered. Whether it is paid, `awaitBill` tells. */
export const closeOrder = (tag: string): void => store(stored().filter((one) => one.tag !== tag || !one.isOpen));

/** The money for the order with this tag is taken. Plain ingots can be bought as often as one likes. */
export function awaitBill(tag: string): void {
  if (readTag(tag).rechargeType !== RECHARGE_TYPE.MONEY) keep({ tag });
}

/** There will be none: the money was not taken after all. Another order of the same offer may still have been paid. */
export function expectNoBill(tag: string): void {
  const others = stored().filter((one) => one.tag !== tag);
  if (others.length < stored().length) store(others);
}

function stateOf(order: Awaited): OrderState {
  if (!order.isOpen) return 'paid';
  return underWay.has(order.tag) && isWithin(LONGEST_PAYMENT, order) ? 'open' : 'unheard';
}

export interface Arrival {
  /** Whether what was paid has arrived, where its bill does not show that. */
  isThere?(): boolean;
  /** When the season began to which `isThere` belongs. For what was ordered before, its bill speaks. */
  seasonStart?: number;
}

/** The order of one of these offers whose goods may still come. */
export function awaitedOrder(offers: readonly Offer[], { isThere, seasonStart = 0 }: Arrival) {
  const tags = offers.map(tagFor);
  const hasArrived = (one: Awaited) =>
    isThere && one.since >= seasonStart ? isThere() : one.hasBill || findBill(one.tag);
  const orders = stored()
    .filter((one) => tags.some((tag) => isSameOffer(one.tag, tag)) && isWithin(LONGEST_WAIT, one))
    .filter((one) => !hasArrived(one))
    .map((one) => ({ tag: one.tag, state: stateOf(one) }));
  const inState = (state: OrderState) => orders.find((one) => one.state === state);
  return inState('paid') ?? inState('open') ?? inState('unheard');
}

function noteBills(): void {
  const orders = stored();
  const isNew = (one: Awaited) => !one.hasBill && findBill(one.tag);
  if (orders.some(isNew)) store(orders.map((one) => (isNew(one) ? { ...one, hasBill: true } : one)));
}
EventListener.on(NOTIFY.NOTIFY_UPDATE_RECHARGE_DATA, noteBills, {});

/** The line may have swallowed the message with a bill. */
export async function fetchBills(): Promise<void> {
  await logicClient.getRechargeRecordListByTime();
  noteBills();
}

/**
 * The town asks for this bill every few seconds, also when the payment is said to have failed. What comes after ten
 * minutes comes as a message.
 */
export function pollForBill(tag: string): void {
  if (!tag) return;
  activityServerData.arrRechargeMaskDataList.push(tag);
  timers.after(LONGEST_PAYMENT * 1000, () => activityServerData.deleteRechargeMask(tag));
}
