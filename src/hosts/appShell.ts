import { EventListener } from '../core/EventListener';
import { FORM_EVENT } from '../define/client';
import { platform } from '../engine';
import type { Host } from './Host';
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

interface LoginMessage {
  nativeMessageType: NATIVE_MESSAGE_TYPE.LOGIN | NATIVE_MESSAGE_TYPE.SWITCH_ACCOUNT;
  accountId: string;
  deviceId: string;
  channel: string;
}

interface RechargeMessage {
  nativeMessageType: NATIVE_MESSAGE_TYPE.RECHARGE;
  roleUin: number;
  success: boolean;
  resultCode: number;
  msg: string;
  /** The app's tag for the order. */
  mask?: string;
}

type NativeMessage =
  LoginMessage | RechargeMessage | { nativeMessageType: NATIVE_MESSAGE_TYPE.INIT_SDK | NATIVE_MESSAGE_TYPE.QUIT_GAME };

const SHELLS = ['ANDROID', 'IOS'];

const isInShell = () => SHELLS.includes(platform.query.origin ?? '');

export function sendMessageToApp(message: { webMessageType: WEB_MESSAGE_TYPE; [field: string]: unknown }): void {
  if (!isInShell()) return;
  platform.page?.hiddenFrame(`lumenfolk://?msg=${encodeURIComponent(JSON.stringify(message))}`);
}

const send = (webMessageType: WEB_MESSAGE_TYPE) => sendMessageToApp({ webMessageType });

/** Orders that the app has reported already, because it may report an order more than once. */
const reportedOrders = new Set<string>();

/** The app calls this function by its name. */
export function nativeInteractive(message: NativeMessage): unknown {
  switch (message.nativeMessageType) {
    case NATIVE_MESSAGE_TYPE.INIT_SDK:
      return send(WEB_MESSAGE_TYPE.LOGIN);
    case NATIVE_MESSAGE_TYPE.LOGIN:
    case NATIVE_MESSAGE_TYPE.SWITCH_ACCOUNT:
      return EventListener.emit(FORM_EVENT.NATIVE_SDK_LOGIN, message.accountId, message.deviceId, message.channel);
    case NATIVE_MESSAGE_TYPE.RECHARGE:
      return reportRecharge(message);
  }
}

/** Ends the waits for purchases. The app covers the game during a purchase, so any report ends all of them. */
const waiting: (() => void)[] = [];

/** Sends the app's answer to `MainScene`, which tells the player and notes the order as paid. */
function reportRecharge({ roleUin, success, resultCode, msg, mask = '' }: RechargeMessage): void {
  if (mask && reportedOrders.has(mask)) return;
  reportedOrders.add(mask);
  EventListener.emit(FORM_EVENT.NATIVE_SKD_RECHARGE, roleUin, success, resultCode, msg, mask);
  for (const end of waiting.splice(0)) end();
}

/** The client as a page inside an app of the channel. The app handles logins and purchases, and answers with events. */
export const appShellHost: Host = {
  start: () => platform.page?.expose('nativeInteractive', nativeInteractive),
  getDeviceID: pageHost.getDeviceID,
  getChannelID: pageHost.getChannelID,
  open: () => send(WEB_MESSAGE_TYPE.INIT_SDK),
  login: () => send(WEB_MESSAGE_TYPE.LOGIN),
  switchAccount: () => send(WEB_MESSAGE_TYPE.SWITCH_ACCOUNT),

  async pay({ uin, yuan, rechargeType, activityId, awardIndex }) {
    const purchase = { roleUin: uin, rechargeValue: yuan, rechargeType, activityId, awardIndex };
    sendMessageToApp({ webMessageType: WEB_MESSAGE_TYPE.RECHARGE, ...purchase });
    if (isInShell()) await new Promise<void>((resolve) => waiting.push(resolve));
    return null;
  },
};
