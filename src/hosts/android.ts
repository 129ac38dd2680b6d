import { formMgr } from '../core/formMgr';
import { startAnew } from '../core/leavingPage';
import { baseData } from '../data/baseData';
import { FormPath } from '../define/client';
import { platform } from '../engine';
import { CHANNEL_GAME_KEY, HTTP_URL, PRODUCTION_HALL_HOST } from '../env';
import { pollForBill } from '../payment/orders/awaitedBills';
import type { Host, LoginDesk, Order, PurchaseAnswer } from './Host';
import { PlatformSdkUtil } from './PlatformSdkUtil';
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
  getUid(): string;
}

/**
 * Calls a native class through the bridge that comes with the channel's SDK. The bridge finds the class's instance,
 * adds the Android activity to the arguments, and makes the call on Android's UI thread.
 */
const callStatic = (className: string, method: string, ...args: unknown[]) =>
  platform.native?.call(`${className}.${method}`, ...args);
const callCenter = (method: string, ...args: unknown[]) => callStatic(OPERATE_CENTER, method, ...args);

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

  private start(): Promise<void> {
    const config = callStatic(CONFIG_BUILDER, 'build', CONFIG);
    callCenter('setConfig', config);
    return new Promise((resolve) => {
      const onInit = listener('$OnInitGlobalListener', {
        onInitFinished: () => resolve(),
        onUserAccountLogout: startAnew,
        onSwitchUserAccountFinished: startAnew,
      });
      callCenter('gameProtocol', config, listener(RESULT_LISTENER, { onResult: () => callCenter('init', onInit) }));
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
      const onLoginFinished = (_code: unknown, _text: unknown, user: SdkUser | null) => resolve(user?.getUid() || null);
      callCenter(method, listener('$OnLoginFinishedListener', { onLoginFinished }));
    });
  }

  recharge(yuan: number, tag: string): Promise<PurchaseAnswer> {
    return new Promise((resolve) => {
      const onRechargeFinished = (...answer: PurchaseAnswer) => resolve(answer);
      callCenter('recharge', yuan, tag, GOODS, listener('$OnRechargeFinishedListener', { onRechargeFinished }));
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

async function pay({ yuan, tag }: Order): Promise<PurchaseAnswer> {
  const answer = await channelSdk.recharge(yuan, tag);
  pollForBill(tag);
  return answer;
}

export const androidHost: Host = {
  isInstalled: true,
  start: () => platform.page?.expose('PlatformSdkUtil', PlatformSdkUtil),
  getDeviceID: () => String(callStatic(ACTIVITY, 'getDeviceID') ?? '') || pageHost.getDeviceID(),
  getChannelID: () => String(callStatic(ACTIVITY, 'getChannelID') ?? '') || 'Vexa',
  async open(_desk, manifest) {
    await channelSdk.initPlatformSdk();
    await formMgr.openFormPath(FormPath.HOT_UPDATE_FORM, manifest);
  },
  login: (desk) => enter(desk, channelSdk.login()),
  switchAccount: (desk) => enter(desk, channelSdk.switchAccount()),
  // Other hall servers do not get the channel's bills.
  pay: (order) => (HTTP_URL.includes(`${PRODUCTION_HALL_HOST}/hall`) ? pay(order) : null),
};
