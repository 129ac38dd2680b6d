/** Purchases for real money. All screens use `purchase` for them. */
import { isDoubleTap } from '../components/base/taps';
import { AudioMgr } from '../core/AudioMgr';
import { formMgr } from '../core/formMgr';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { type Offer, tagFor } from '../data/billTags';
import { AUDIO_FILE_PATH } from '../define';
import { FormPath } from '../define/client';
import { ask } from '../dialog/ask';
import { baseTips } from '../dialog/messageBox';
import { slideTips } from '../dialog/slideTips';
import { timers } from '../engine';
import { host } from '../hosts';
import { type PurchaseAnswer, UnknownOutcome } from '../hosts/Host';
import { PAYMENT_PENDING, platformSdkUtil } from '../hosts/PlatformSdkUtil';
import { logicClient } from '../net/LogicClient';
import { awaitBill, awaitedOrder, closeOrder, expectNoBill, type Outlook, placeOrder } from './orders/awaitedBills';

/**
 * "pending": the host has the money and the goods are on their way; this counts as bought.
 * "silent": the host does not report a result. Only a bill, which the server sends later, can show one.
 */
export type PurchaseOutcome = 'paid' | 'pending' | 'failed' | 'silent';

interface PurchaseRules {
  /** Whether the offer stands at this time of the server's clock: its screen may be open since before the end. */
  isOnSale?(time: number): boolean;
  /** Other offers that include this one or a part of it: if the player has just paid for one, he must not pay again. */
  overlaps?: readonly Offer[];
  /** Text of a toast after a payment, shown in place of the message box. */
  paidToast?: string;
  /** Text of the toast after a failure, in place of the host's own message and code. */
  failedToast?: string;
  /** True if the toast about a pending payment should contain the host's code, as it does after a failure. */
  tellsPendingCode?: boolean;
  /**
   * Called after a payment, before the message about it, so that a screen that is opened here lies under the message.
   */
  paid?(): unknown;
  /** Called when the host has answered and the player has been told. */
  done?(): unknown;
  /** Called a few seconds after a payment, when its goods should be there. The screen may be closed by then. */
  settled?(): unknown;
}

const FAILED = '未能完成操作';
const PLEASE_WAIT = '开始订单请求，请稍等';
const BILL_TAKES_MS = 3000;
/** Seconds after which most players have paid. */
const PAYING_TAKES = 60;
/** Texts for a tap on an offer that the player has already ordered. */
const REMINDERS: Record<Exclude<Outlook, 'unheard'>, string> = {
  paid: PAYMENT_PENDING,
  open: '上次付款还没有结果，请稍等',
};
const PAY_AGAIN = '上次付款没有收到回音，也许已经成功了。要再付一次吗？';
const NOBODY_KNOWS = '没有收到付款结果。如果已经付款，东西会自动送到';

/**
 * Asks the host for the money, and tells the player the result. This takes as long as the player needs to pay. While he
 * may still be paying for the same offer, and while what he has paid for is on its way, taps only remind him. When the
 * host has not answered in time, or never does, he is asked whether he wants to pay again.
 */
export async function purchase(offer: Offer, rules: PurchaseRules = {}): Promise<PurchaseOutcome> {
  // If a host reports no result, the button works again at once. The second half of a double tap must not be taken for
  // another purchase.
  if (isDoubleTap(formMgr.popupNode)) return 'silent';
  const findEarlier = () => awaitedOrder([offer, ...(rules.overlaps ?? [])]);
  const earlier = findEarlier();
  if (!earlier) return order(offer, rules);
  void logicClient.getRechargeRecordListByTime();
  if (earlier.outlook !== 'unheard') {
    slideTips.addTips(REMINDERS[earlier.outlook]);
    return earlier.outlook === 'paid' ? 'pending' : 'silent';
  }
  const payAgain = () => {
    expectNoBill(earlier.tag);
    return order(offer, rules);
  };
  // The payment may be confirmed while the question is open.
  const isStillUnheard = () => {
    const now = findEarlier();
    return now?.tag === earlier.tag && now.outlook === 'unheard';
  };
  void ask(PAY_AGAIN, payAgain, isStillUnheard);
  return 'silent';
}

/** A payment counts when it is made, not when it is begun: nobody must pay for what is over by then. */
function refusalOf({ isOnSale }: PurchaseRules): string | undefined {
  const now = systemTimeMgr.systemTime;
  if (!isOnSale || isOnSale(now + PAYING_TAKES)) return;
  return isOnSale(now) ? '活动马上结束，来不及付款了' : '活动已结束';
}

async function order(offer: Offer, rules: PurchaseRules): Promise<PurchaseOutcome> {
  const refusal = refusalOf(rules);
  if (refusal) {
    slideTips.addTips(refusal);
    return 'silent';
  }
  const outcome = await pay(offer, rules);
  if (outcome !== 'silent') rules.done?.();
  return outcome;
}

async function pay(offer: Offer, rules: PurchaseRules): Promise<PurchaseOutcome> {
  if (host.showsPurchaseWait) {
    await baseTips.openView(PLEASE_WAIT);
    baseTips.hideSureBtn();
  }
  // The host's order gets a tag of its own, perhaps a second later. Bills are compared by all but the time.
  const tag = tagFor(offer);
  const answer = await placeOrder(tag, () => askHost(offer))
    .catch(tellUnknown)
    // Removes only this text: paying takes long, and by then the box may show a more important message.
    .finally(() => baseTips.withdraw(PLEASE_WAIT));
  if (answer === undefined) return 'silent';
  if (answer || !host.paysUnheard) closeOrder(tag);
  if (!answer) return 'silent';

  const [isPaid, code, message] = answer;
  if (!isPaid && message !== PAYMENT_PENDING) {
    // The host may have the money all the same. Then the player must not read that he has cancelled.
    const failedToast = awaitedOrder([offer]) ? undefined : rules.failedToast;
    slideTips.addTips(failedToast ?? [message || FAILED, code].filter((word) => word !== '').join());
    return 'failed';
  }
  awaitBill(tag);
  if (isPaid) await tellPaid(rules);
  else slideTips.addTips(rules.tellsPendingCode ? `${message},${code} ` : message);
  timers.after(BILL_TAKES_MS, () => {
    void logicClient.getRechargeRecordListByTime();
    return rules.settled?.();
  });
  return isPaid ? 'paid' : 'pending';
}

/** The order stays open, so that the player does not pay again without being asked. */
function tellUnknown(error: unknown): undefined {
  if (!(error instanceof UnknownOutcome)) console.error(error);
  slideTips.addTips(NOBODY_KNOWS);
}

async function askHost({ yuan, rechargeType, activityId, awardIndex }: Offer): Promise<PurchaseAnswer | null> {
  let answer: PurchaseAnswer | null = null;
  await platformSdkUtil.requestRecharge(yuan, rechargeType, activityId, awardIndex, (...given) => {
    answer = given;
  });
  return answer;
}

async function tellPaid({ paid, paidToast }: PurchaseRules): Promise<void> {
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
  await paid?.();
  if (paidToast) slideTips.addTips(paidToast);
  else void baseTips.show({ text: '充值成功,等待3秒服务器返回充值结果', stands: () => !isPrizeThere() });
}

/** What was paid may arrive before the host's answer or after it. The message must not cover it. */
const isPrizeThere = () => formMgr.checkFormIsShowing(FormPath.AWARD_TIP_FORM);
