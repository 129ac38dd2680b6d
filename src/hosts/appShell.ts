import { EventListener } from '../core/EventListener';
import { accountServerData } from '../data/accountServerData';
import { isTag, readTag } from '../data/billTags';
import { roleServerData } from '../data/roleServerData';
import { FORM_EVENT } from '../define/client';
import { platform, timers } from '../engine';
import { awaitBill, closeOrder, isSameOffer, latestOpenOrder } from '../payment/orders/awaitedBills';
import { comesTooLate } from './changeAccount';
import { flagOf, textOf } from './foreign';
import { type Host, type LoginDesk, UnknownOutcome } from './Host';
import { pageHost } from './page';

/** Types of messages from the page to the app. */
export enum WEB_MESSAGE_TYPE {
  INIT_SDK = 0,
  LOGIN = 1,
  SWITCH_ACCOUNT = 2,
  QUIT_GAME = 3,
  RECHARGE = 4,
  WELCOME = 5,
}

/** Types of messages from the app to the page. */
export enum NATIVE_MESSAGE_TYPE {
  INIT_SDK = 0,
  LOGIN = 1,
  SWITCH_ACCOUNT = 2,
  QUIT_GAME = 3,
  RECHARGE = 4,
}

/** What the app sends. Each field may be missing or of another type: the apps are written by others. */
interface NativeMessage {
  /** A NATIVE_MESSAGE_TYPE. */
  nativeMessageType: unknown;
  // After a login
  accountId?: unknown;
  deviceId?: unknown;
  channel?: unknown;
  // After a purchase
  roleUin?: unknown;
  success?: unknown;
  resultCode?: unknown;
  msg?: unknown;
  /** The app's tag for the order. */
  mask?: unknown;
}

const SHELLS = ['ANDROID', 'IOS'];

const isInShell = () => SHELLS.includes(platform.query.origin ?? '');

export function sendMessageToApp(message: { webMessageType: WEB_MESSAGE_TYPE; [field: string]: unknown }): void {
  if (!isInShell()) return;
  platform.page?.hiddenFrame(`lumenfolk://?msg=${encodeURIComponent(JSON.stringify(message))}`);
}

const send = (webMessageType: WEB_MESSAGE_TYPE) => sendMessageToApp({ webMessageType });

/** The app calls this function by its name. */
export function nativeInteractive(message: NativeMessage): unknown {
  switch (Number(message.nativeMessageType ?? Number.NaN)) {
    case NATIVE_MESSAGE_TYPE.INIT_SDK:
      return send(WEB_MESSAGE_TYPE.LOGIN);
    case NATIVE_MESSAGE_TYPE.LOGIN:
    case NATIVE_MESSAGE_TYPE.SWITCH_ACCOUNT:
      return reportLogin(message);
    case NATIVE_MESSAGE_TYPE.RECHARGE:
      return reportRecharge(message);
  }
}

/** Where the player logs in. */
let desk: LoginDesk | null = null;

/** Asks the app to log the player in. */
const logIn = (webMessageType: WEB_MESSAGE_TYPE) => (asking: LoginDesk) => {
  desk = asking;
  send(webMessageType);
};

/** What the app does not tell stays as it was. */
function reportLogin({ accountId, deviceId, channel }: NativeMessage): void {
  const [account, device, shop] = [accountId, deviceId, channel].map(textOf);
  if (comesTooLate(account!, desk)) return;
  EventListener.emit(
    FORM_EVENT.NATIVE_SDK_LOGIN,
    account!,
    device || appShellHost.getDeviceID(),
    shop || accountServerData.getChannel(),
  );
}

interface Purchase {
  tag: string;
  end(): void;
  /** The app has answered, but not said whether the player has paid. */
  leaveOpen(): void;
}

/** The purchases for which the player is paying, the latest last. */
const underWay: Purchase[] = [];

/** Whether an order was paid, by the app's tag for it: the app may report an order more than once. */
const reported = new Map<string, boolean>();
/** An app without tags reports no second order as soon as this. */
const REPEATS_WITHIN_MS = 2000;

function isRepeated(message: NativeMessage): boolean {
  const mask = textOf(message.mask);
  const order = mask || JSON.stringify(message);
  const isPaid = flagOf(message.success) ?? false;
  const earlier = reported.get(order);
  // A payment may succeed after all, but what is paid stays paid.
  if (earlier || earlier === isPaid) return true;
  reported.set(order, isPaid);
  if (!mask) timers.after(REPEATS_WITHIN_MS, () => reported.delete(order));
  return false;
}

/**
 * Finds the order that a report is about. Only a tag like ours names it. Otherwise it is the latest, since the app
 * covers the game during a purchase. The page may have been loaded anew since then.
 */
function takePurchase(mask: string, uin: number): { ordered: string; purchase?: Purchase } {
  const place = underWay.findLastIndex(({ tag }) => !isTag(mask) || isSameOffer(tag, mask));
  const [purchase] = place < 0 ? [] : underWay.splice(place, 1);
  const isMeant = (tag: string) => (isTag(mask) ? isSameOffer(tag, mask) : readTag(tag).uin === uin);
  return { ordered: purchase?.tag ?? latestOpenOrder(isMeant) ?? '', purchase };
}

/** Sends the app's answer to `MainScene`, which tells the player. */
function reportRecharge(message: NativeMessage): void {
  if (isRepeated(message)) return;
  const [mask, uin] = [textOf(message.mask), Number(message.roleUin) || roleServerData.getCurrentUin()];
  const { ordered, purchase } = takePurchase(mask, uin);
  // The bill will have the app's tag. Its time may be that of another clock, so that the bill would not fit our tag.
  const tag = isTag(mask) ? mask : ordered;
  const isPaid = flagOf(message.success);
  if (isPaid === undefined) {
    purchase?.leaveOpen();
    return;
  }
  const words = textOf(message.msg) || (isPaid ? '' : '未能完成操作');
  const code = Number(message.resultCode) || 0;
  if (mask || tag) EventListener.emit(FORM_EVENT.NATIVE_SKD_RECHARGE, uin, isPaid, code, words, mask || tag);
  if (isPaid) awaitBill(tag, { isTagUnknown: !isTag(mask) });
  if (purchase) purchase.end();
  else closeOrder(ordered);
}

/** The client as a page inside an app of the channel. The app handles logins and purchases, and answers with events. */
export const appShellHost: Host = {
  start: () => platform.page?.expose('nativeInteractive', nativeInteractive),
  getDeviceID: pageHost.getDeviceID,
  getChannelID: pageHost.getChannelID,
  open: logIn(WEB_MESSAGE_TYPE.INIT_SDK),
  login: logIn(WEB_MESSAGE_TYPE.LOGIN),
  switchAccount: logIn(WEB_MESSAGE_TYPE.SWITCH_ACCOUNT),

  async pay({ tag, uin, yuan, rechargeType, activityId, awardIndex }) {
    if (!isInShell()) return null;
    const purchase = { roleUin: uin, rechargeValue: yuan, rechargeType, activityId, awardIndex };
    return new Promise<null>((resolve, reject) => {
      underWay.push({ tag, end: () => resolve(null), leaveOpen: () => reject(new UnknownOutcome()) });
      sendMessageToApp({ webMessageType: WEB_MESSAGE_TYPE.RECHARGE, ...purchase });
    });
  },
};
