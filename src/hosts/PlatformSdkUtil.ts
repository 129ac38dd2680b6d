import { accountServerData } from '../data/accountServerData';
import { baseData } from '../data/baseData';
import { tagFor } from '../data/billTags';
import { roleServerData } from '../data/roleServerData';
import { ACCOUNT_WHITE, GAME_CODE, type RECHARGE_TYPE } from '../define';
import { game } from '../engine';
import { http } from '../net/HttpUtil';
import { pollForBill } from '../payment/orders/awaitedBills';
import { host } from '.';
import { type Order, type PurchaseAnswer, UnknownOutcome } from './Host';

type PurchaseCallback = (...answer: PurchaseAnswer) => unknown;

/** All purchases for real money go through this class, on every host. Native code calls the static methods. */
export class PlatformSdkUtil {
  /**
   * Some hosts never answer, and `callback` is not called. The goods then arrive with the bill. Throws an `UnknownOutcome`
   * after an answer that leaves open whether the player has paid.
   */
  async requestRecharge(
    yuan: number,
    rechargeType: RECHARGE_TYPE,
    activityId = 0,
    awardIndex = 0,
    callback: PurchaseCallback = () => {},
  ): Promise<void> {
    const uin = roleServerData.getCurrentUin();
    // The player's bills contain this tag, and screens read its parts, so its format must not change.
    const offer = { yuan, rechargeType, activityId, awardIndex };
    const order = { tag: tagFor(offer), uin, ...offer };
    const answer = uin ? await (host.pay?.(order) ?? payAtHall(order)) : refused(-1, '获取游戏数据异常,请重新登录游戏');
    if (answer) callback(...answer);
  }

  static logCallBack(text: string): void {
    baseData.arrLogList.push(text);
  }

  static loginCallBack(text: string): void {
    baseData.arrLogList.push(text);
    game.resume();
  }

  static initPlatformSdkCallback(text: string): void {
    game.resume();
    baseData.arrLogList.push(text);
  }
}

export const platformSdkUtil = new PlatformSdkUtil();

/** Shown when the host has taken the money but the goods have not arrived yet. */
export const PAYMENT_PENDING = '充值成功,等待返回结果';

export const refused = (code: number | string, msg: string): PurchaseAnswer => [false, code, msg];

/** In server groups for tests, the hall server delivers goods without payment. */
async function payAtHall(order: Order): Promise<PurchaseAnswer | null> {
  if (accountServerData.getCurrentGroup()?.white !== ACCOUNT_WHITE.RECHARGE) return null;
  const { yuan, rechargeType, activityId, awardIndex, tag } = order;
  const reply = await http.requestRecharge(yuan, rechargeType, activityId, awardIndex);
  if (!reply.isSucc) throw new UnknownOutcome();
  if (reply.res.code !== GAME_CODE.SUCCESS) return refused(reply.res.code, '');
  pollForBill(tag);
  return [true, 0, ''];
}
