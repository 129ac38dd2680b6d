/**
 * A paid month card comes as a prop, which the client has to use. Orders are kept on the device from before the host is
 * asked: it may never answer, and the game may end while the player pays.
 */
import { EventListener } from '../../core/EventListener';
import { local } from '../../core/local';
import { MathUtil } from '../../core/mathUtil';
import { DAY, TimeUtil } from '../../core/timeUtil';
import { roleServerData } from '../../data/roleServerData';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../define/constant';
import { timers } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { heldCount } from '../base/items';
import { errorLabel, request } from './request';

interface CardOrder {
  uin: number;
  propID: string;
  /** What the bag held before: those cards are the player's to use or to keep. */
  held: number;
  time: number;
}

const STORED_AS = 'orderedCards';
const EARLIEST_USE_MS = 3000;
/** An order that has brought nothing by the first login after so long was not paid. */
const ORDER_LASTS_SECONDS = DAY;

/** Just placed, or being used. */
const resting = new WeakSet<CardOrder>();

const listener = {};

const allOrders = () => local.getGlobalData<CardOrder[]>(STORED_AS) ?? [];
const ownOrders = () => allOrders().filter(({ uin }) => uin === roleServerData.getCurrentUin());
const hasArrived = ({ propID, held }: CardOrder) => heldCount(propID) > held;

function forget(order: CardOrder): void {
  const others = allOrders().filter((one) => one !== order);
  local.setGlobalData(STORED_AS, others);
}

/** Gives the way to take the order back. */
export function expectCard(propID: string): () => void {
  const held = heldCount(propID);
  const order = { uin: roleServerData.getCurrentUin(), propID, held, time: TimeUtil.systemTime() };
  local.setGlobalData(STORED_AS, [...allOrders(), order]);
  resting.add(order);
  timers.after(EARLIEST_USE_MS, () => {
    resting.delete(order);
    return useArrivedCard();
  });
  return () => forget(order);
}

/** One at a time, since two orders may be looking at the same prop. */
async function useArrivedCard(): Promise<void> {
  const arrived = ownOrders().filter(hasArrived);
  const [order] = arrived;
  if (!order || arrived.some((one) => resting.has(one))) return;
  const use = () => logicClient.ApiRequestUsePropData(MathUtil.hex2int(order.propID), 1);
  const close = () => forget(order);
  resting.add(order);
  const isUsed = await request(null, use, { lost: errorLabel, granted: close, refused: close });
  resting.delete(order);
  if (isUsed) await useArrivedCard();
}

function reviewOrders(): Promise<void> {
  for (const order of ownOrders()) {
    if (!hasArrived(order) && TimeUtil.systemTime() > order.time + ORDER_LASTS_SECONDS) forget(order);
  }
  return useArrivedCard();
}

/** At every login, before the role's data comes. */
export function watchOrderedCards(): void {
  EventListener.targetOff(listener);
  EventListener.on(NOTIFY.LOAD_ROLE_COMPLETE, reviewOrders, listener);
  EventListener.on(NOTIFY.NOTIFY_UPDATE_PROP_DATA, useArrivedCard, listener);
}
