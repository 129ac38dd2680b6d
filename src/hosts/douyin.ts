import { accountServerData } from '../data/accountServerData';
import { platform } from '../engine';
import { askNative, flagOf } from './foreign';
import type { Host, LoginDesk, Order, PurchaseAnswer } from './Host';
import { callHost, loginWithCode, tryHost } from './miniGame';
import { PAYMENT_PENDING, refused } from './PlatformSdkUtil';
import { pageHost } from './page';

/** How the game was brought to the foreground. */
interface Launch {
  launch_from?: string;
  location?: string;
  scene?: string;
  query?: unknown;
  refererInfo?: unknown;
}

interface DouYinLogin {
  isLogin: boolean;
  code: string;
  anonymousCode: string;
}

const SIDE_BAR = { scene: 'sidebar' };
const SUPPORT = { type: 2 };
/** The host's own coins for one yuan. */
const COINS_PER_YUAN = 10;

export class DouYinSdk {
  isLogin = false;
  code: string | null = null;
  anonymousCode: string | null = null;
  appId: string | null = null;
  version = '1.0.0';
  envType = 'development';
  launchFrom: string | null = null;
  location: string | null = null;
  /** Whether the player came back through the card in the host's side bar. */
  isFromSidebar = false;
  /** Whether the host has a side bar. */
  isDouYinExist = false;
  /** Called when the game is opened again. Set by the screen that shows `isFromSidebar`, while it is open. */
  onForeground: (() => void) | null = null;

  /** Calls back with true if the host has a side bar, with false after an error, and not at all if there is none. */
  async checkScene(callback: (flag: boolean) => void): Promise<void> {
    askNative('onShow', (launch?: Launch) => this.returnToForeground(launch ?? {}));
    try {
      const { isExist } = await callHost<{ isExist: unknown }>('checkScene', SIDE_BAR);
      this.isDouYinExist = flagOf(isExist) ?? false;
      if (this.isDouYinExist) callback(true);
    } catch {
      callback(false);
    }
  }

  private returnToForeground(launch: Launch): void {
    console.log('onShow', launch);
    this.launchFrom = launch.launch_from ?? null;
    this.location = launch.location ?? null;
    this.isFromSidebar = this.launchFrom === 'homepage' && this.location === 'sidebar_card';
    this.onForeground?.();
  }

  navigateToScene(): Promise<boolean> {
    return tryHost('navigateToScene', SIDE_BAR);
  }

  /** Resolves to 0 if paid and 1 if not. On iOS the host's customer service sells instead, and the result is null. */
  async requestGamePayment(yuan: number, tag: string, extraInfo: string, zoneId: number): Promise<0 | 1 | null> {
    const purchase = { buyQuantity: COINS_PER_YUAN * yuan, zoneId: String(zoneId), customId: tag, extraInfo };
    if (platform.os === 'ios') void tryHost('openAwemeCustomerService', { currencyType: 'DIAMOND', ...purchase });
    if (platform.os !== 'android') return null;
    const options = { mode: 'game', env: 0, platform: 'android', currencyType: 'CNY', ...purchase };
    return (await tryHost('requestGamePayment', options)) ? 0 : 1;
  }

  openCustomerServiceConversation(): Promise<boolean> {
    return tryHost('openCustomerServiceConversation', SUPPORT);
  }

  /** Uses the previous login again if the host still accepts it. */
  async login(): Promise<DouYinLogin> {
    const isCurrent = this.isLogin && (await tryHost('checkSession'));
    if (!isCurrent) Object.assign(this, await callHost<DouYinLogin>('login', { force: true }));
    return { isLogin: this.isLogin, code: this.code ?? '', anonymousCode: this.anonymousCode ?? '' };
  }

  newLogin(): Promise<DouYinLogin> {
    this.isLogin = false;
    return this.login();
  }

  getEnvInfoSync(): void {
    const info = askNative('getEnvInfoSync') as { microapp?: Record<string, string> } | undefined;
    const { appId, mpVersion, envType } = info?.microapp ?? {};
    this.appId = appId ?? this.appId;
    this.version = mpVersion ?? this.version;
    this.envType = envType ?? this.envType;
  }

  shareAppMessage(title: string, desc: string, query: string, imageUrl: string): Promise<boolean> {
    return tryHost('shareAppMessage', { title, desc, query, imageUrl });
  }
}

export const douYinSdk = new DouYinSdk();

const logIn = (desk: LoginDesk) => loginWithCode(desk, douYinSdk.appId ?? '', () => douYinSdk.newLogin());

async function pay({ yuan, tag }: Order): Promise<PurchaseAnswer | null> {
  const groupId = accountServerData.getGroupId();
  const pf = platform.os === 'ios' ? 'ios' : 'android';
  const extraInfo = JSON.stringify({ openid: accountServerData.getAccountId(), groupId, pf });
  const result = await douYinSdk.requestGamePayment(yuan, tag, extraInfo, groupId);
  if (result === null) return null;
  // Reported as refused although it is paid, because the goods only come with the bill.
  return result === 0 ? refused(0, PAYMENT_PENDING) : refused(-1, '充值失败,请联系官方客服');
}

export const douYinHost: Host = {
  hasOwnAgreements: true,
  hasCornerMenu: true,
  forbidsGroupAds: true,
  get hasSideBarAward() {
    return douYinSdk.isDouYinExist;
  },
  get coinsPerYuan() {
    return platform.os === 'ios' ? COINS_PER_YUAN : undefined;
  },
  get paysUnheard() {
    return platform.os === 'ios';
  },
  start() {
    douYinSdk.getEnvInfoSync();
    void douYinSdk.checkScene((flag) => console.log('checkScene', flag));
  },
  getDeviceID: pageHost.getDeviceID,
  getChannelID: () => 'tt',
  open: logIn,
  login: logIn,
  switchAccount: logIn,
  pay,
  openSupport: () => douYinSdk.openCustomerServiceConversation(),
  openSideBar: () => douYinSdk.navigateToScene(),
};
