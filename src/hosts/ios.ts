import { formMgr } from '../core/formMgr';
import { local } from '../core/local';
import { accountServerData } from '../data/accountServerData';
import { readTag } from '../data/billTags';
import { GAME_CODE, IOS_RECHARGE_PRODUCT_ID } from '../define';
import { FormPath } from '../define/client';
import { ask } from '../dialog/ask';
import { platform, timers } from '../engine';
import { CREDITED, paidOrders } from '../payment/orders/PaidOrders';
import { changeAccount, comesTooLate } from './changeAccount';
import { askNative, textOf } from './foreign';
import type { Host, LoginDesk, Order, PurchaseAnswer } from './Host';
import { PAYMENT_PENDING, refused } from './PlatformSdkUtil';

interface PayResult {
  success: boolean;
  resultCode: string;
  msg: string;
}

/** The app store's data about a purchase. */
interface Receipt {
  orderId: string;
  transactionIdentifier: string;
  receipt: string;
  productIdentifier: string;
}
type RechargeResult = Receipt & { success: boolean; msg: string };

/** The last order for each of the store's products, by product id. */
type StoreOrders = Record<string, { mark: string; openid: string }>;

const STORED_AS = 'storeOrders';
/**
 * The store covers the game during a purchase. If the player can buy again after this time, the store did not answer.
 */
const PURCHASE_LASTS_MS = 60_000;

interface StoreAsker {
  productIdentifier: string;
  answer(result: RechargeResult): void;
  /** If true, a new purchase may replace this one. Until that happens, a late answer is still accepted. */
  isOverdue?: boolean;
}

/** The native app, which handles logins and purchases. Of each kind of request, only the latest gets the answer. */
export class IosSdk {
  /** The account that logged in last, if the native app has reported it. */
  iosUid: string | null = null;

  private onLogin: ((uid: string) => void) | null = null;
  private onPay: ((result: PayResult) => void) | null = null;
  private onRecharge: StoreAsker | null = null;
  private readonly knownTransactions = new Set<string>();

  // ---------------------------------------------------------------- to the native app

  initSDK(): Promise<string> {
    return this.askForLogin('initSDK');
  }

  /** Resolves to the account id. */
  login(): Promise<string> {
    return this.askForLogin('login');
  }

  logout(): void {
    this.send('logout');
  }

  pay(record: object): Promise<PayResult> {
    return new Promise((resolve) => {
      this.onPay = resolve;
      this.send('pay', JSON.stringify(record));
    });
  }

  /** Returns null while another purchase is in progress. */
  recharge(money: number, mark: string, productIdentifier: string): Promise<RechargeResult> | null {
    if (this.onRecharge && !this.onRecharge.isOverdue) return null;
    const openid = accountServerData.getAccountId();
    local.setGlobalData(STORED_AS, { ...storeOrders(), [productIdentifier]: { mark, openid } });
    return new Promise((answer) => {
      const asker: StoreAsker = { productIdentifier, answer };
      this.onRecharge = asker;
      timers.after(PURCHASE_LASTS_MS, () => {
        asker.isOverdue = true;
      });
      try {
        platform.native?.call('recharge', JSON.stringify({ money, mark, productIdentifier }));
      } catch (error) {
        console.log(error);
        this.answerRecharge({ ...receiptOf({}), success: false, msg: '' });
      }
    });
  }

  reportRoleInfo(record: object): void {
    this.send('reportRoleInfo', JSON.stringify(record));
  }

  showUserCenter(): void {
    this.send('showUserCenter', '');
  }

  checkPhoneBinding(): void {
    this.send('checkPhoneBinding', '');
  }

  bindPhone(): void {
    this.send('bindPhone', '');
  }

  showOnlineCustomerService(): void {
    this.send('showOnlineCustomerService', '');
  }

  showCustomerService(): void {
    this.send('showCustomerService', '');
  }

  leadToPlatform(text: string): void {
    this.send('leadToPlatform', text);
  }

  private askForLogin(name: string): Promise<string> {
    return new Promise((resolve) => {
      this.onLogin = resolve;
      this.send(name);
    });
  }

  private send(name: string, ...payload: string[]): void {
    askNative(name, ...payload);
  }

  // ---------------------------------------------------------------- from the native app

  handleNativeMessage(name: string, payload: string): void {
    console.log(name, payload);
    if (name === 'switchAccount') {
      changeAccount();
      return;
    }
    const record = readRecord(payload);
    if (!record) return;
    if (name === 'lastLoginUser') this.iosUid = textOf(record.uid) || null;
    if (name === 'onLoginSuccess') this.answerLogin(textOf(record.uid));
    if (name === 'onPaySuccess') this.answerPay({ success: true, resultCode: '', msg: '' });
    if (name === 'onPayFail') {
      this.answerPay({ success: false, resultCode: textOf(record.code), msg: textOf(record.msg) });
    }
    if (name === 'onRechargeSuccess') this.receive(receiptOf(record));
    if (name === 'onRechargeFail') this.answerRecharge({ ...receiptOf(record), success: false, msg: '' });
  }

  private answerLogin(uid: string): void {
    const { onLogin } = this;
    this.onLogin = null;
    if (!uid) return;
    if (this.iosUid) this.iosUid = uid;
    if (onLogin) onLogin(uid);
    else takeOtherLogin(uid);
  }

  private answerPay(result: PayResult): void {
    const { onPay } = this;
    this.onPay = null;
    onPay?.(result);
  }

  private answerRecharge(result: RechargeResult): boolean {
    const { onRecharge } = this;
    if (!onRecharge) return false;
    // If the player has cancelled, the store's answer contains no product id.
    const { productIdentifier } = onRecharge;
    if (result.productIdentifier && result.productIdentifier !== productIdentifier) return false;
    this.onRecharge = null;
    onRecharge.answer({ ...result, productIdentifier });
    return true;
  }

  /** The player has paid. The store may report that again, even after a restart, when no purchase is waiting for it. */
  private receive(receipt: Receipt): void {
    const key = receipt.transactionIdentifier || receipt.orderId || receipt.receipt;
    if (key && this.knownTransactions.has(key)) return;
    this.knownTransactions.add(key);
    const isAwaited = this.answerRecharge({ ...receipt, success: true, msg: '' });
    // Nobody could tell a report without any of these from a repeated one.
    if (!isAwaited && key) void creditReceipt(receipt);
  }
}

export const iosSdk = new IosSdk();

const storeOrders = () => local.getGlobalData<StoreOrders>(STORED_AS) ?? {};

/** Returns null if the text is empty or no valid JSON. */
function readRecord(payload: string): Record<string, unknown> | null {
  try {
    const record: unknown = JSON.parse(payload);
    return typeof record === 'object' ? (record as Record<string, unknown> | null) : null;
  } catch {
    return null;
  }
}

function receiptOf(record: Record<string, unknown>): Receipt {
  const text = (name: keyof Receipt) => textOf(record[name]);
  return {
    orderId: text('orderId'),
    transactionIdentifier: text('transactionIdentifier'),
    receipt: text('receipt'),
    productIdentifier: text('productIdentifier'),
  };
}

/** The order that a receipt belongs to. One that names no product belongs to the latest order. */
function orderFor({ productIdentifier }: Receipt): StoreOrders[string] {
  const orders = storeOrders();
  const latest = Object.values(orders).sort((a, b) => readTag(b.mark).time - readTag(a.mark).time)[0];
  const order = productIdentifier ? orders[productIdentifier] : latest;
  return order ?? { mark: '', openid: accountServerData.getAccountId() };
}

function creditReceipt(paid: Receipt) {
  const { orderId, productIdentifier, transactionIdentifier, receipt } = paid;
  const { mark, openid } = orderFor(paid);
  return paidOrders.credit({
    route: 'hall/recharge/IosPayMoney',
    isPaid: true,
    request: { openid, orderId, productIdentifier, transactionIdentifier, receipt, mark, payType: 'ios' },
  });
}

async function pay({ yuan, tag, activityId, awardIndex }: Order): Promise<PurchaseAnswer> {
  const productIdentifier = IOS_RECHARGE_PRODUCT_ID[[activityId, awardIndex, yuan].join('-')];
  if (!productIdentifier) return refused(0, '配置错误,请联系客服');
  const result = await iosSdk.recharge(yuan, tag, productIdentifier);
  if (!result) return refused(0, '开始订单请求，请稍等');
  console.log('交易回调:', result.success, result.msg);
  if (!result.success) return refused('', '未能完成操作');
  const { code, rechargeCode = code, mayBeCredited } = await creditReceipt(result);
  if (mayBeCredited) return refused(0, PAYMENT_PENDING);
  if (code === GAME_CODE.SUCCESS && rechargeCode === CREDITED) return [true, 0, ''];
  return refused(rechargeCode, '充值异常,请联系客服');
}

/** Where the player logs in. */
let desk: LoginDesk | null = null;

async function logIn(asking: LoginDesk): Promise<void> {
  desk = asking;
  await asking.platformLoginCallBack(iosSdk.iosUid ?? (await iosSdk.login()));
}

/** For a login that the game has not asked for: the player has changed accounts in the app, which then need not say so. */
function takeOtherLogin(uid: string): void {
  if (uid !== accountServerData.getAccountId() && !comesTooLate(uid, desk)) void desk?.platformLoginCallBack(uid);
}

function getDeviceID(): string {
  try {
    const id = platform.native?.call('getDeviceID');
    console.log('Device ID: ', id);
    return String(id ?? '');
  } catch (error) {
    console.error('Error getting device ID:', error);
    return '';
  }
}

export const iosHost: Host = {
  isInstalled: true,
  showsPurchaseWait: true,
  start() {
    if (platform.native) platform.native.onMessage = (name, payload) => iosSdk.handleNativeMessage(name, payload);
  },
  getDeviceID,
  getChannelID: () => 'ios',
  open: (_desk, manifest) => formMgr.openFormPath(FormPath.HOT_UPDATE_FORM, manifest),
  login: logIn,
  switchAccount: () => ask('切换账号后会重启游戏，需要重新登陆账号', () => iosSdk.logout()),
  roleLogin: () => paidOrders.resume(),
  pay,
  showUserCenter: () => iosSdk.showUserCenter(),
};
