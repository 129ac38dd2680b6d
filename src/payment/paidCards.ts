/**
 * A paid month card arrives in the bag as a prop, and the client has to use this prop to start the card. No server tells
 * which paid cards have begun. But each card moves the end of its kind by its days, so the bills tell how far the end
 * must have moved once all paid cards have begun. This holds on every device, also if a card was used by hand.
 */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import { local } from '../core/local';
import { MathUtil } from '../core/mathUtil';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { DAY, TimeUtil } from '../core/timeUtil';
import { activityServerData } from '../data/activityServerData';
import { type Offer, readTag } from '../data/billTags';
import { paidAt } from '../data/billTimes';
import { heldCount } from '../data/items';
import { roleServerData, roleValue } from '../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL, ACTIVITY_AWARD_VERIFY_TYPE as KEY, RECHARGE_TYPE } from '../define';
import { logicClient } from '../net/LogicClient';
import { refusalAsReply } from '../net/success';
import type { RechargeData } from '../protocols/records';
import type { PaidGoods } from './paidGoods';

type MonthCard = (typeof DIST_MONTH_CARD_LEVEL)[number];

/** An order of this device, stored before the host is asked for the money: the host may never answer. */
interface CardOrder {
  uin: number;
  propID: string;
  /** Seconds of the device's clock, as in the tags of bills. */
  time: number;
  /** The ordered card has begun when its kind ends then or later: seconds of the server's clock. */
  goal: number;
  /** Whether the host has the money. The bill may come later. */
  isPaid?: boolean;
  /** Set when the card should have arrived. True until the server has answered a request to begin it. */
  isDue?: boolean;
  /** Whether the card had its bill when it became due. */
  wasBilled?: boolean;
}

const STORED_AS = 'orderedCards';
/** The time in a bill's tag is the time of its order, or up to this much later. */
const TAG_FOLLOWS_SECONDS = 60;
/** A server may let a card end with a day rather than at the minute in which it began. */
const ENDS_EARLIER_BY = DAY;

const allOrders = () => local.getGlobalData<CardOrder[]>(STORED_AS) ?? [];
const keepOrders = (orders: CardOrder[]) => local.setGlobalData(STORED_AS, orders);

function change(isMeant: (order: CardOrder) => boolean, changes: Partial<CardOrder>): void {
  const orders = allOrders();
  if (orders.some(isMeant)) keepOrders(orders.map((order) => (isMeant(order) ? { ...order, ...changes } : order)));
}

const isSame = (order: CardOrder) => (other: CardOrder) =>
  (['uin', 'propID', 'time'] as const).every((key) => order[key] === other[key]);
const isFor = (card: MonthCard) => (order: CardOrder) =>
  order.uin === roleServerData.getCurrentUin() && order.propID === card.propID;
/** Orders whose card would still run. */
const ordersOf = (card: MonthCard) =>
  allOrders().filter((order) => isFor(card)(order) && order.goal > systemTimeMgr.systemTime);

const lengthOf = ({ dayCount }: MonthCard) => dayCount * DAY;
const endOf = ({ baseId }: MonthCard) => roleValue(baseId);
/** When a kind ends at the earliest if one more card begins at `time` or later. Until then it ended at `end`. */
const goalFrom = (card: MonthCard, time: number, end = 0) => Math.max(time, end) + lengthOf(card) - ENDS_EARLIER_BY;

/** The card that this offer sells. Operators have prices of their own, so these tell it only where the table doesn't. */
export function cardFor({ activityId = 0, awardIndex, yuan }: Offer): MonthCard | undefined {
  const tiers = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, 1)?.arrActivityAwardInfoList;
  const tier = tiers?.find((one) => one.awardIndex === awardIndex);
  const level = tier?.verifyAwardValues[KEY.MONTH_CARD_LEVEL] ?? 0;
  return DIST_MONTH_CARD_LEVEL[level] ?? Object.values(DIST_MONTH_CARD_LEVEL).find((card) => card.rechargeRmb === yuan);
}

/** Stores an order for this card. Call the returned function when the host has the money. */
export function expectCard(card: MonthCard): () => void {
  const now = systemTimeMgr.systemTime;
  const [uin, time, goal] = [roleServerData.getCurrentUin(), TimeUtil.systemTime(), goalFrom(card, now, endOf(card))];
  const order: CardOrder = { uin, propID: card.propID, time, goal };
  keepOrders([...allOrders().filter((one) => one.goal > now), order]);
  return () => change(isSame(order), { isPaid: true });
}

/** Bills of this kind, without those that are older than a card lasts. */
function billsOf(card: MonthCard): RechargeData[] {
  const isRecent = (bill: RechargeData) => paidAt(bill) + lengthOf(card) > systemTimeMgr.systemTime;
  const isOfKind = ({ billTag }: RechargeData) => {
    const offer = readTag(billTag);
    return offer.rechargeType === RECHARGE_TYPE.MONTH && cardFor(offer) === card;
  };
  return activityServerData.getRechargeDataList().filter((bill) => isOfKind(bill) && isRecent(bill));
}

function isBilledBy({ time }: CardOrder, { billTag }: RechargeData): boolean {
  const billed = readTag(billTag).time;
  return time <= billed && billed <= time + TAG_FOLLOWS_SECONDS;
}

function goalOf(card: MonthCard, bill: RechargeData): number {
  const { time } = readTag(bill.billTag);
  const order = ordersOf(card).findLast((one) => isBilledBy(one, bill));
  // For an order of another device, only its time is known, by a clock that may be wrong.
  const billed = paidAt(bill);
  return order?.goal ?? goalFrom(card, Math.min(billed, Math.max(time, billed - DAY)));
}

/** When this kind ends at the earliest once all paid cards have begun. */
function paidUntil(card: MonthCard): number {
  const goals = billsOf(card)
    .map((bill) => goalOf(card, bill))
    .sort((a, b) => a - b);
  const billed = goals.reduce((reached, goal) => Math.max(reached + lengthOf(card), goal), 0);
  // If a bill is late and the player has another card like the new one, that one is used in its place.
  return Math.max(billed, ...ordersOf(card).map(({ isPaid, goal }) => (isPaid ? goal : 0)));
}

/** Whether a paid card of this kind has not begun. */
const isAwaited = (card: MonthCard) => endOf(card) < paidUntil(card);

/**
 * Call this some seconds after a payment. The message that its card lies in the bag may be late or lost. The host's word
 * is one occasion to ask for the card, and the bill another: a server that knows of no payment yet refuses.
 */
export function noteDueCards(): void {
  for (const card of Object.values(DIST_MONTH_CARD_LEVEL).filter(isAwaited)) {
    const bills = billsOf(card);
    const isNewlyBilled = (order: CardOrder) => !order.wasBilled && bills.some((bill) => isBilledBy(order, bill));
    const isNewlyPaid = (order: CardOrder) => order.isPaid === true && order.isDue === undefined;
    change((order) => isFor(card)(order) && isNewlyBilled(order), { isDue: true, wasBilled: true });
    change((order) => isFor(card)(order) && isNewlyPaid(order), { isDue: true });
  }
}

const dueOrder = (card: MonthCard) => (logicClient.connected ? ordersOf(card).find(({ isDue }) => isDue) : undefined);

async function begin(card: MonthCard) {
  const due = dueOrder(card);
  const reply = refusalAsReply(await logicClient.ApiRequestUsePropData(MathUtil.hex2int(card.propID), 1));
  // Without a reply, the server may not have heard of it.
  if (due && reply.isSucc) change(isSame(due), { isDue: false });
  return reply;
}

/** The kinds of which a paid card has not begun, and lies in the bag or should do so. */
export const cardsToBegin = (): PaidGoods[] =>
  Object.values(DIST_MONTH_CARD_LEVEL)
    .filter((card) => isAwaited(card) && (heldCount(card.propID) > 0 || dueOrder(card)))
    .map((card) => ({ state: [card.propID, endOf(card)].join(), take: () => begin(card) }));
