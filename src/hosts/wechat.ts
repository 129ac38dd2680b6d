/*
 * Runs the game inside the WeChat mini-game host, by calling the host's functions by name and
 * turning their answers into what `Host` expects. At the start the account info fills in the app
 * id, which a login then sends to the hall server together with a fresh code. A purchase goes to
 * the hall server, then to the host for payment, and back to the hall server for the credit.
 * `paidOrders` keeps the order across these steps, and is resumed at the role login.
 */
import { accountServerData } from '../data/accountServerData';
import { GAME_CODE } from '../define';
import { platform } from '../engine';
import { WECHAT_OFFER_ID } from '../env';
import { http } from '../net/HttpUtil';
import { CREDITED, type PaidOrder, paidOrders } from '../payment/orders/PaidOrders';
import { askNative } from './foreign';
import type { Host, LoginDesk, Order, PurchaseAnswer } from './Host';
import { callHost, type HostError, loginWithCode, tryHost } from './miniGame';
import { PAYMENT_PENDING, refused } from './PlatformSdkUtil';
import { pageHost } from './page';

/** The permissions that players can give the game, with the host's names for them. */
export const AuthKey = {
  userInfo: 'scope.userInfo',
  userFuzzyLocation: 'scope.userFuzzyLocation',
  werun: 'scope.werun',
  writePhotosAlbum: 'scope.writePhotosAlbum',
  WxFriendInteraction: 'scope.WxFriendInteraction',
  gameClubData: 'scope.gameClubData',
} as const;
/**
 * The values of `AuthKey`, such as 'scope.werun', not its keys: the host's settings are indexed by
 * them.
 */
type Scope = (typeof AuthKey)[keyof typeof AuthKey];

interface UserInfo {
  nickName?: string;
  avatarUrl?: string;
}

export class WxSdk {
  /**
   * Null or empty means that there is no code to reuse, so `login` asks the host for one.
   */
  loginCode: string | null = null;
  userInfo: UserInfo | null = null;
  appId = '';
  version = '1.0.0';
  envVersion = 'release';

  /** Returns the code of the previous login if the host still accepts it, otherwise of a new one. */
  async login(): Promise<string> {
    if (this.loginCode && (await tryHost('checkSession'))) return this.loginCode;
    // An answer without a code leaves an empty text here, and the next `login` then asks again.
    const { code = '' } = await callHost<{ code: string }>('login');
    this.loginCode = code;
    return code;
  }

  newLogin(): Promise<string> {
    // Clearing the code first makes `login` skip the session check, which could otherwise return a
    // code that is already used up.
    this.loginCode = null;
    return this.login();
  }

  /** Resolves when the player has paid. Rejects if the payment failed or was cancelled. */
  async requestMidasPayment(tag: string, zoneId: string, buyQuantity: number): Promise<string> {
    // The tag goes out as `outTradeNo` and to the hall server as `mark`, so both sides name the
    // same order.
    const purchase = { offerId: WECHAT_OFFER_ID, outTradeNo: tag, zoneId, buyQuantity };
    const options = { currencyType: 'CNY', mode: 'game', env: 1, platform: 'android', ...purchase };
    return (await callHost<HostError>('requestMidasPayment', options)).errMsg ?? '';
  }

  openCustomerServiceConversation(showMessageCard: boolean, sessionFrom: string): Promise<object> {
    const card = { sendMessageTitle: '充值元宝', sendMessagePath: '', sendMessageImg: '' };
    return callHost('openCustomerServiceConversation', { sessionFrom, showMessageCard, ...card });
  }

  /** Returns null if the player has not given this permission. */
  async getUserInfo(): Promise<UserInfo | null> {
    if (!(await this.getSetting())[AuthKey.userInfo]) return null;
    // An answer without user info also clears what an earlier call stored.
    this.userInfo = (await callHost<{ userInfo: UserInfo }>('getUserInfo')).userInfo ?? null;
    return this.userInfo;
  }

  async authorize(scope: Scope): Promise<boolean> {
    try {
      await callHost('authorize', { scope });
      return true;
    } catch (error) {
      // Other errors, such as a plain refusal, end here with false. Only this one needs a look at
      // the privacy setting.
      if (!(error as HostError).errMsg?.includes('not authorized in gap')) return false;
      const { needAuthorization } = await callHost<{ needAuthorization: boolean }>('getPrivacySetting');
      if (!needAuthorization) void tryHost('showToast', { title: '授权失败，请稍后再试', icon: 'none' });
      return false;
    }
  }

  async getSetting(): Promise<Partial<Record<Scope, boolean>>> {
    return (await callHost<{ authSetting: Partial<Record<Scope, boolean>> }>('getSetting')).authSetting ?? {};
  }

  /** Spare. */
  vibrate(type: 'heavy' | 'medium' | 'light'): Promise<boolean> {
    return tryHost('vibrateShort', { type });
  }

  exit(): Promise<boolean> {
    return tryHost('exitMiniProgram');
  }

  onMemoryWarning(callback: (warning: { level: number }) => void): void {
    askNative('onMemoryWarning', callback);
  }

  share(): Promise<boolean> {
    return tryHost('showShareMenu', { withShareTicket: true, menus: ['shareAppMessage', 'shareTimeline'] });
  }

  /** Spare. */
  async shareImage(url: string): Promise<boolean> {
    const { tempFilePath } = await callHost<{ tempFilePath: string }>('downloadFile', { url });
    return tryHost('showShareImageMenu', { path: tempFilePath });
  }

  getAccountInfoSync(): void {
    const info = askNative('getAccountInfoSync') as { miniProgram?: Record<string, string> } | undefined;
    const { appId, version, envVersion } = info?.miniProgram ?? {};
    // `||` also skips empty texts: a version of '' leaves '1.0.0' in place.
    this.appId = appId || this.appId;
    this.version = version || this.version;
    this.envVersion = envVersion || this.envVersion;
  }
}

export const wxSdk = new WxSdk();

/**
 * The app id is read at each login, so `start` must have run before.
 */
const logIn = (desk: LoginDesk) => loginWithCode(desk, wxSdk.appId, async () => ({ code: await wxSdk.newLogin() }));

/**
 * Resolves to null, so that no message is shown, if nothing was paid or the hall server could not be reached before.
 */
async function pay({ yuan, tag, uin }: Order): Promise<PurchaseAnswer | null> {
  const session = accountServerData.getWxSessionInfo();
  const group = accountServerData.getCurrentGroup();
  if (!session || !group) return null;
  const { openid, session_key } = session;
  const known = await http.ApiWxPayMoney(openid, session_key, uin, tag);
  if (!known.isSucc) return null;
  if (known.res.code !== GAME_CODE.SUCCESS) return refused(-1, '获取游戏数据异常');
  // The hall server has credited this tag already, so the player must not be charged again.
  if (known.res.rechargeCode === CREDITED) return [true, 0, ''];

  const order: PaidOrder = {
    route: 'hall/recharge/WxPayMoney',
    request: { openid, roleUin: uin, mark: tag },
  };
  // Stored before the payment, since the game may end meanwhile. The hall server later rejects what was not paid.
  paidOrders.keep(order);
  try {
    await wxSdk.requestMidasPayment(tag, String(group.groupId), yuan);
  } catch (error) {
    paidOrders.keep({ ...order, isPaid: false });
    // Older hosts have no such function.
    if (error instanceof Error) return refused(-1, '充值失败,请联系官方客服');
    // What is left is the record that the host passed to `fail`, for example after a cancellation.
    const { errMsg, errCode, errno } = error as HostError;
    console.error(errMsg, errCode, errno);
    return null;
  }
  const { code, rechargeCode = 0, mayBeCredited } = await paidOrders.credit({ ...order, isPaid: true });
  if (code === GAME_CODE.SUCCESS) return [true, rechargeCode, ''];
  // The host has taken the payment by now. If the credit may still come, the player is told that
  // it is pending, not that it failed.
  return mayBeCredited ? refused(0, PAYMENT_PENDING) : refused(-1, '充值失败,请联系官方客服');
}

export const wechatHost: Host = {
  hasCornerMenu: true,
  start: () => wxSdk.getAccountInfoSync(),
  getDeviceID: pageHost.getDeviceID,
  getChannelID: pageHost.getChannelID,
  open: logIn,
  login: logIn,
  switchAccount: logIn,
  roleLogin: () => paidOrders.resume(),
  // Elsewhere null is returned before the hall server is asked or an order is stored.
  pay: (order) => (platform.os === 'android' ? pay(order) : null),
  openCustomerService: () =>
    wxSdk
      .openCustomerServiceConversation(
        true,
        JSON.stringify({ openId: accountServerData.getAccountId(), type: 1, money: 100 }),
      )
      .catch(console.log),
};
