/**
 * A paid month card arrives in the bag as a prop. The client has to use this prop, once for each paid order, to start
 * the card. An order is paid when the host says so, or when its bill (the server's record of the payment) has arrived.
 * Orders are stored on the device before the host is asked, since it may never answer, and the game may be closed
 * meanwhile.
 */
import { EventListener } from '../../core/EventListener';
import { local } from '../../core/local';
import { MathUtil } from '../../core/mathUtil';
import { DAY, TimeUtil } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { readTag } from '../../data/billTags';
import { roleServerData } from '../../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL, RECHARGE_TYPE } from '../../define';
import { FORM_EVENT, SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../define/constant';
import { timers } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { LOGIC_MESSAGE } from '../../net/ServerClient';
import { heard, succeeded } from '../../net/success';
import { heldCount } from '../base/items';
import type { PurchaseOutcome } from './purchase';

interface CardOrder {
  uin: number;
  propID: string;
  time: number;
  /** The tag of the order's bill. */
  bill?: string;
  isBegun?: boolean;
  /** How many of these props the player had before one was used. Kept as long as the result of that call is unknown. */
  heldBefore?: number;
}

const STORED_AS = 'orderedCards';
const BEGINS_AFTER_MS = 3000;
/** The time in a bill's tag is the time of its order, or up to this much later. */
const TAG_FOLLOWS_SECONDS = 60;
/** How long an order waits for its bill. Older orders are removed at the next login. */
const ORDER_LASTS_SECONDS = DAY;

/** Keys of the orders whose card is just being started. */
const underWay = new Set<string>();
const listener = {};

const allOrders = () => local.getGlobalData<CardOrder[]>(STORED_AS) ?? [];
const ownOrders = () => allOrders().filter(({ uin }) => uin === roleServerData.getCurrentUin());
const keepOrders = (orders: CardOrder[]) => local.setGlobalData(STORED_AS, orders);

const keyOf = ({ uin, propID, time }: CardOrder) => [uin, propID, time].join();

/** Changes one stored order. The list is read again, as another browser window may have stored orders meanwhile. */
function change(order: CardOrder, changes: Partial<CardOrder>): void {
  keepOrders(allOrders().map((one) => (keyOf(one) === keyOf(order) ? { ...one, ...changes } : one)));
}

/** Stores an order for this card. Call the returned function with the outcome of the payment. */
export function expectCard(propID: string): (outcome: PurchaseOutcome) => void {
  const order: CardOrder = { uin: roleServerData.getCurrentUin(), propID, time: TimeUtil.systemTime() };
  const isIt = (one: CardOrder) => keyOf(one) === keyOf(order);
  keepOrders([...allOrders(), order]);
  return (outcome) => {
    if (outcome === 'failed') keepOrders(allOrders().filter((one) => !isIt(one)));
    // The new card may still be missing then. If the player has another one like it, that one is used in its place.
    if (outcome === 'paid') timers.after(BEGINS_AFTER_MS, () => ownOrders().filter(isIt).forEach(begin));
  };
}

/** Uses the card. If the server refuses, this is tried again when the card has arrived. */
async function begin(order: CardOrder): Promise<void> {
  const key = keyOf(order);
  if (order.isBegun || underWay.has(key)) return;
  const held = heldCount(order.propID);
  underWay.add(key);
  change(order, { heldBefore: held });
  const reply = heard(await logicClient.ApiRequestUsePropData(MathUtil.hex2int(order.propID), 1));
  underWay.delete(key);
  change(order, { isBegun: succeeded(reply), heldBefore: reply.isSucc ? undefined : held });
  if (heldCount(order.propID) > held) beginPaidCards();
}

/** Finds for each new bill the order that it is for. */
function matchBills(): void {
  for (const { billTag } of activityServerData.getRechargeDataList()) {
    const orders = ownOrders();
    const { rechargeType, yuan, time } = readTag(billTag);
    const card = Object.values(DIST_MONTH_CARD_LEVEL).find(({ rechargeRmb }) => rechargeRmb === yuan);
    if (rechargeType !== RECHARGE_TYPE.MONTH || orders.some(({ bill }) => bill === billTag)) continue;
    const order = orders.findLast(
      (one) => !one.bill && one.propID === card?.propID && one.time <= time && time <= one.time + TAG_FOLLOWS_SECONDS,
    );
    if (order) change(order, { bill: billTag });
  }
}

function beginPaidCards(): void {
  matchBills();
  for (const order of ownOrders().filter((one) => !one.isBegun && !underWay.has(keyOf(one)))) {
    const held = heldCount(order.propID);
    if (held < (order.heldBefore ?? 0)) change(order, { isBegun: true });
    else if (order.bill && held > 0) void begin(order);
  }
}

/** Asks the server for the bills, since one may have come while there was no connection. */
async function askForBills(): Promise<void> {
  if (!ownOrders().length) return;
  await logicClient.getRechargeRecordListByTime();
  beginPaidCards();
}

async function reviewOrders(): Promise<void> {
  await askForBills();
  const isOld = ({ time }: CardOrder) => time + ORDER_LASTS_SECONDS < TimeUtil.systemTime();
  keepOrders(allOrders().filter((order) => !isOld(order) || (order.bill && !order.isBegun)));
}

/** Call this at every login, before the role's data arrives. */
export function watchOrderedCards(): void {
  EventListener.targetOff(listener);
  underWay.clear();
  EventListener.on(NOTIFY.LOAD_ROLE_COMPLETE, reviewOrders, listener);
  EventListener.on(NOTIFY.NOTIFY_UPDATE_RECHARGE_DATA, beginPaidCards, listener);
  EventListener.on(NOTIFY.NOTIFY_UPDATE_PROP_DATA, beginPaidCards, listener);
  EventListener.on(
    FORM_EVENT.LOGIC_MESSAGE_INFO,
    (kind: number) => kind === LOGIC_MESSAGE.CONNECTED && askForBills(),
    listener,
  );
}
