import { formMgr } from '../core/formMgr';
import { startAnew } from '../core/leavingPage';
import { baseData } from '../data/baseData';
import { FormPath } from '../define/client';
import { platform } from '../engine';
import { CHANNEL_GAME_KEY, HTTP_URL, PRODUCTION_HALL_HOST } from '../env';
import { awaitBill, pollForBill } from '../payment/orders/awaitedBills';
import { attempt, flagOf, textOf } from './foreign';
import { type Host, type LoginDesk, type Order, type PurchaseAnswer, UnknownOutcome } from './Host';
import { PlatformSdkUtil, refused } from './PlatformSdkUtil';
import { pageHost } from './page';

const ACTIVITY = 'AppActivity';
const OPERATE_CENTER = 'cn.mvexa.operate.OperateCenter';
const CONFIG_BUILDER = 'cn.mvexa.operate.OperateConfig$Builder';
const RESULT_LISTENER = 'cn.mvexa.operate.OpeResultListener';

/** Setters of the SDK's configuration, in the order in which they are called. */
const CONFIG: [setter: string, value: string | number | boolean][] = [
  ['setDebugEnabled', false],
  ['setGameKey', CHANNEL_GAME_KEY],
  ['setOrientation', 0],
  ['setLoginOrientation', 0],
  ['setSupportExcess', false],
  ['setSMEnable', false],
  ['setPopLogoStyle', 'POPLOGOSTYLE_ONE'],
  ['setPopWinPosition', 'POS_TOP'],
  ['compatNotch', true],
];
const GOODS = '物品';

interface SdkUser {
  getUid(): unknown;
}

/**
 * Calls a native class through the bridge that comes with the channel's SDK. The bridge finds the class's instance,
 * adds the Android activity to the arguments, and makes the call on Android's UI thread.
 */
const callStatic = (className: string, method: string, ...args: unknown[]) =>
  platform.native?.call(`${className}.${method}`, ...args);
const callCenter = (method: string, ...args: unknown[]) => attempt(() => callStatic(OPERATE_CENTER, method, ...args));
/** Calls `otherwise` if the SDK has no such function, and so never answers. */
function callOr(otherwise: () => void, method: string, ...args: unknown[]): void {
  try {
    callStatic(OPERATE_CENTER, method, ...args);
  } catch (error) {
    console.log(error);
    otherwise();
  }
}
/** Asks the app for a text. It is empty if the app does not know the question. */
const askApp = (question: string) => textOf(attempt(() => callStatic(ACTIVITY, question)));

/** A listener for the SDK: the name of its native class, and the functions that the SDK calls. */
const listener = (className: string, functions: Record<string, (...args: never[]) => unknown>) => ({
  className: className.startsWith('$') ? OPERATE_CENTER + className : className,
  ...functions,
});

/** The SDK of the Android channel, for logins and purchases. */
class ChannelSdk {
  private started: Promise<void> | null = null;

  /** Starts the SDK at the first call; later calls return the same promise. */
  initPlatformSdk(): Promise<void> {
    this.started ??= this.start();
    return this.started;
  }

  /** An SDK that lacks one of the steps, as older ones do, gets on with the next. */
  private start(): Promise<void> {
    const config = attempt(() => callStatic(CONFIG_BUILDER, 'build', CONFIG));
    callCenter('setConfig', config);
    return new Promise((resolve) => {
      const onInit = listener('$OnInitGlobalListener', {
        onInitFinished: () => resolve(),
        onUserAccountLogout: startAnew,
        onSwitchUserAccountFinished: startAnew,
      });
      const init = () => callOr(resolve, 'init', onInit);
      callOr(init, 'gameProtocol', config, listener(RESULT_LISTENER, { onResult: init }));
    });
  }

  /** Resolves to the account id, or null if the player has cancelled. */
  login(): Promise<string | null> {
    return this.askForUser('login');
  }

  switchAccount(): Promise<string | null> {
    return this.askForUser('switchAccount');
  }

  private askForUser(method: string): Promise<string | null> {
    return new Promise((resolve) => {
      const onLoginFinished = (_code: unknown, _text: unknown, user: SdkUser | null) =>
        resolve(textOf(user?.getUid()) || null);
      callCenter(method, listener('$OnLoginFinishedListener', { onLoginFinished }));
    });
  }

  /** Rejects with an `UnknownOutcome` if the SDK's answer does not tell whether the player has paid. */
  recharge(yuan: number, tag: string): Promise<PurchaseAnswer> {
    return new Promise((resolve, reject) => {
      const onRechargeFinished = (success: unknown, code?: number | string, message?: unknown) => {
        const isPaid = flagOf(success);
        // The SDK may have called the payment failed before.
        if (isPaid) awaitBill(tag);
        if (isPaid === undefined) reject(new UnknownOutcome());
        else resolve([isPaid, code ?? '', textOf(message)]);
      };
      const onFinished = listener('$OnRechargeFinishedListener', { onRechargeFinished });
      callOr(() => resolve(refused('', '未能完成操作')), 'recharge', yuan, tag, GOODS, onFinished);
    });
  }

  shouldQuitGame(): void {
    const onQuitGame = (answer: boolean) => baseData.arrLogList.push(`shouldQuitGame : ${answer}`);
    callCenter('shouldQuitGame', listener('$OnQuitGameListener', { onQuitGame }));
  }
}

const channelSdk = new ChannelSdk();

async function enter(desk: LoginDesk, asking: Promise<string | null>): Promise<void> {
  const uid = await asking;
  if (uid) await desk.platformLoginCallBack(uid);
}

function pay({ yuan, tag }: Order): Promise<PurchaseAnswer> {
  return channelSdk.recharge(yuan, tag).finally(() => pollForBill(tag));
}

export const androidHost: Host = {
  isInstalled: true,
  start: () => platform.page?.expose('PlatformSdkUtil', PlatformSdkUtil),
  getDeviceID: () => askApp('getDeviceID') || pageHost.getDeviceID(),
  getChannelID: () => askApp('getChannelID') || 'Vexa',
  async open(_desk, manifest) {
    await channelSdk.initPlatformSdk();
    await formMgr.openFormPath(FormPath.HOT_UPDATE_FORM, manifest);
  },
  login: (desk) => enter(desk, channelSdk.login()),
  switchAccount: (desk) => enter(desk, channelSdk.switchAccount()),
  // Other hall servers do not get the channel's bills.
  pay: (order) => (HTTP_URL.includes(`${PRODUCTION_HALL_HOST}/hall`) ? pay(order) : null),
};
