import { formMgr } from '../../core/formMgr';
import { startAnew } from '../../core/leavingPage';
import { baseData } from '../../data/baseData';
import { FormPath } from '../../define/constant';
import { platform } from '../../engine';
import { pollForBill } from '../../form/tips/awaitedBills';
import { CHANNEL_GAME_KEY, HTTP_URL, PRODUCTION_HALL_HOST } from '../env';
import type { Host, LoginDesk, Order, PurchaseAnswer } from './Host';
import { PlatformSdkUtil } from './PlatformSdkUtil';
import { pageHost } from './page';

const ACTIVITY = 'AppActivity';
const OPERATE_CENTER = 'cn.mvexa.operate.OperateCenter';
const CONFIG_BUILDER = 'cn.mvexa.operate.OperateConfig$Builder';
const RESULT_LISTENER = 'cn.mvexa.operate.OpeResultListener';

/** The builder's setters, in the order in which they are called. */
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
 * Native classes are reached through the bridge that comes with the channel's SDK. It finds the single instance, adds
 * the activity, and calls on Android's own thread for screens.
 */
const callStatic = (className: string, method: string, ...args: unknown[]) =>
  platform.native?.call(`${className}.${method}`, ...args);
const callCenter = (method: string, ...args: unknown[]) => callStatic(OPERATE_CENTER, method, ...args);

/** What the SDK calls back: the name of its listener class, with the functions. */
const listener = (className: string, functions: Record<string, (...args: never[]) => unknown>) => ({
  className: className.startsWith('$') ? OPERATE_CENTER + className : className,
  ...functions,
});

/** The SDK of the channel, which logs in and sells. */
class ChannelSdk {
  private started: Promise<void> | null = null;

  /** Once, however often the welcome screen opens. */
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

  /** The account id; null when the player has thought better of it. */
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
  // Other halls do not know the channel's bills.
  pay: (order) => (HTTP_URL.includes(`${PRODUCTION_HALL_HOST}/hall`) ? pay(order) : null),
};
