/** The one way in which screens sell for real money. */
import { isDoubleTap } from '../../components/base/taps';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr } from '../../core/formMgr';
import { type Offer, tagFor } from '../../data/billTags';
import { AUDIO_FILE_PATH } from '../../define';
import { timers } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { host } from '../../startup/hosts';
import type { PurchaseAnswer } from '../../startup/hosts/Host';
import { PAYMENT_PENDING, platformSdkUtil } from '../../startup/hosts/PlatformSdkUtil';
import { awaitBill, isAwaited } from './awaitedBills';
import { baseTips } from './messageBox';
import { slideTips } from './slideTips';

/**
 * "pending": the host has the money and the goods are on their way; it counts as bought.
 * "silent": the host tells nothing, and only the recharge record's push will.
 */
export type PurchaseOutcome = 'paid' | 'pending' | 'failed' | 'silent';

interface PurchaseRules {
  /** Other offers that hold this one or a part of it: whoever has just paid for one of them would pay twice. */
  overlaps?: readonly Offer[];
  /** Whether what was paid has arrived, where its bill does not show that. */
  isThere?(): boolean;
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

/**
 * Asks the host for the money and tells the player how that went. It lasts as long as the player takes to pay. What is
 * paid and has not arrived yet counts as pending, and the host is not asked again.
 */
export async function purchase(offer: Offer, rules: PurchaseRules = {}): Promise<PurchaseOutcome> {
  // Hosts that tell nothing give the button back at once, and would open a second payment.
  if (isDoubleTap(formMgr.popupNode)) return 'silent';
  if ([offer, ...(rules.overlaps ?? [])].some((one) => isAwaited(one, rules.isThere))) {
    slideTips.addTips(PAYMENT_PENDING);
    // The line may have swallowed it.
    void logicClient.getRechargeRecordListByTime();
    return 'pending';
  }
  if (host.showsPurchaseWait) {
    await baseTips.openView(PLEASE_WAIT);
    baseTips.hideSureBtn();
  }
  rules.ordered?.();
  const tag = tagFor(offer);
  // Paying takes long, and the box may by then ask the player to log in again.
  const answer = await askHost(offer).finally(() => baseTips.withdraw(PLEASE_WAIT));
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
    await logicClient.getRechargeRecordListByTime();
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
