/** The one way in which screens sell for real money. */
import { isDoubleTap } from '../../components/base/taps';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr } from '../../core/formMgr';
import { type Offer, tagFor } from '../../data/billTags';
import { AUDIO_FILE_PATH } from '../../define';
import { timers } from '../../engine';
import { host } from '../../startup/hosts';
import type { PurchaseAnswer } from '../../startup/hosts/Host';
import { PAYMENT_PENDING, platformSdkUtil } from '../../startup/hosts/PlatformSdkUtil';
import {
  type Arrival,
  awaitBill,
  awaitedOrder,
  closeOrder,
  fetchBills,
  type OrderState,
  placeOrder,
} from './awaitedBills';
import { baseTips } from './messageBox';
import { slideTips } from './slideTips';

/**
 * "pending": the host has the money and the goods are on their way; it counts as bought.
 * "silent": the host tells nothing, and only the recharge record's push will.
 */
export type PurchaseOutcome = 'paid' | 'pending' | 'failed' | 'silent';

interface PurchaseRules extends Arrival {
  /** Other offers that hold this one or a part of it: whoever has just paid for one of them would pay twice. */
  overlaps?: readonly Offer[];
  /** A toast for what was paid, in place of the message box. */
  paidToast?: string;
  /** In place of the host's own words and code. */
  failedToast?: string;
  /** A payment that is on its way is told like a failure, with the host's code. */
  tellsPendingCode?: boolean;
  /** Runs just before the host is asked, from which there may be no return. */
  ordered?(): unknown;
  /** Runs before the player is told that it is paid: what it opens lies under the message. */
  paid?(): unknown;
  /** Runs when what was bought has had its time to arrive and the bills were read again. The screen may be gone. */
  settled?(): unknown;
}

const PLEASE_WAIT = '开始订单请求，请稍等';
const BILL_TAKES_MS = 3000;
/** For a tap on what is ordered already. */
const REMINDERS: Record<OrderState, string> = {
  paid: PAYMENT_PENDING,
  open: '上次付款还没有结果，请稍等',
  unheard: '上次付款没有收到回音，也许已经成功了。看过以后再点一次',
};

/**
 * Asks the host for the money and tells the player how that went. It lasts as long as the player takes to pay. Until the
 * host has answered, and what is paid has arrived, it is not asked again. Where nobody hears of an answer, the next tap
 * only reminds.
 */
export async function purchase(offer: Offer, rules: PurchaseRules = {}): Promise<PurchaseOutcome> {
  // Hosts that tell nothing give the button back at once: a double tap would not read the reminder.
  if (isDoubleTap(formMgr.popupNode)) return 'silent';
  const earlier = awaitedOrder([offer, ...(rules.overlaps ?? [])], rules);
  if (earlier) {
    slideTips.addTips(REMINDERS[earlier.state]);
    if (earlier.state === 'unheard') closeOrder(earlier.tag);
    void fetchBills();
    return earlier.state === 'paid' ? 'pending' : 'silent';
  }
  if (host.showsPurchaseWait) {
    await baseTips.openView(PLEASE_WAIT);
    baseTips.hideSureBtn();
  }
  rules.ordered?.();
  const tag = tagFor(offer);
  // Paying takes long, and the box may by then ask the player to log in again.
  const answer = await placeOrder(tag, () => askHost(offer)).finally(() => baseTips.withdraw(PLEASE_WAIT));
  if (answer || !host.paysUnheard) closeOrder(tag);
  if (!answer) return 'silent';

  const [isPaid, code, message] = answer;
  if (!isPaid && message !== PAYMENT_PENDING) {
    slideTips.addTips(rules.failedToast ?? `${message},${code}`);
    return 'failed';
  }
  awaitBill(tag);
  if (isPaid) await tellPaid(rules);
  else slideTips.addTips(rules.tellsPendingCode ? `${message},${code} ` : message);
  timers.after(BILL_TAKES_MS, async () => {
    await fetchBills();
    await rules.settled?.();
  });
  return isPaid ? 'paid' : 'pending';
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
  else void baseTips.openView('充值成功,等待3秒服务器返回充值结果');
}
