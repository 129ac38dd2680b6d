import { local } from '../../core/local';
import { DAY, HOUR, TimeUtil } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { readTag } from '../../data/billTags';
import { GAME_CODE } from '../../define';
import { timers } from '../../engine';
import { http } from '../../net/HttpUtil';
import type { CallResult } from '../../net/rpc/frames';
import type { Req, Res } from '../../protocols';
import { awaitBill, doubtBill, expectNoBill, isRecent, pollForBill } from './awaitedBills';

type PayRoute = 'hall/recharge/IosPayMoney' | 'hall/recharge/WxPayMoney';

/**
 * What the hall server must be told so that the player gets the goods. Stored on the device, without the session key.
 */
export type PaidOrder = { [R in PayRoute]: { route: R; request: Omit<Req<R>, 'session_key'> } }[PayRoute] & {
  /** What the host has said: whether the player has paid. Missing while he may still be paying. */
  isPaid?: boolean;
};
interface Credit extends Res<PayRoute> {
  /** True if the hall server may have credited the order all the same. */
  mayBeCredited: boolean;
}

/** The `rechargeCode` of an order for which the player gets the goods. */
export const CREDITED = 2;

const STORED_AS = 'paidOrders';
const RETRY_MS = { first: 2000, longest: 60_000 };
/**
 * Seconds for which the hall server is asked again about an order that it has not credited, also at each login. It may
 * hear of a payment later than the host, or than a player is back whose game has ended while he paid.
 */
const NOT_GIVEN_UP_FOR = { paid: 7 * DAY, open: HOUR };

/**
 * Purchases that the player has paid at the host, until the hall server has credited them. They are stored on the
 * device, so that they are not lost with the connection or at the end of the game.
 */
export class PaidOrders {
  /** The orders that are being sent to the hall server now, by `keyOf`. */
  private readonly sending = new Set<string>();
  /** Cancels the next question about an order that the hall server has not credited, by `keyOf`. */
  private readonly nextQuestion = new Map<string, () => void>();

  get waiting(): readonly PaidOrder[] {
    return local.getGlobalData<PaidOrder[]>(STORED_AS) ?? [];
  }

  /** Stores an order. Call this before the player can pay. */
  keep(order: PaidOrder): void {
    local.setGlobalData(STORED_AS, [...this.others(order), order]);
  }

  /**
   * Reports the order to the hall server, and repeats that until there is an answer. If the order is not credited by then,
   * the hall server is asked again later, less and less often.
   */
  async credit(order: PaidOrder): Promise<Credit> {
    const { mark } = order.request;
    this.keep(order);
    awaitBill(mark);
    const answer = await this.ask(order);
    const refuse = order.isPaid === false ? expectNoBill : doubtBill;
    // What the player has paid may be on its way, unless that was long ago.
    const mayCome = order.isPaid === true && answer.mayBeCredited && isRecent(mark);
    if (answer.rechargeCode !== CREDITED && !mayCome) refuse(mark);
    return answer;
  }

  private async ask(order: PaidOrder, pause = RETRY_MS.first): Promise<Credit> {
    const key = keyOf(order);
    this.sending.add(key);
    const answer = await reachHall(order);
    this.sending.delete(key);
    this.nextQuestion.get(key)?.();
    if (isFinal(order, answer)) local.setGlobalData(STORED_AS, this.others(order));
    else this.nextQuestion.set(key, this.askLater(key, pause));
    return answer;
  }

  /** What the player has been told of the order stays, unless it is credited. */
  private askLater(key: string, pause: number): () => void {
    return timers.after(pause, async () => {
      const order = this.waiting.find((one) => keyOf(one) === key);
      if (!order || this.sending.has(key)) return;
      const { rechargeCode } = await this.ask(order, 2 * pause);
      if (rechargeCode !== CREDITED) return;
      awaitBill(order.request.mark);
      pollForBill(order.request.mark);
    });
  }

  /** Sends the orders that are still stored from earlier runs of the game. */
  resume(): void {
    for (const order of this.waiting) if (!this.sending.has(keyOf(order))) void this.credit(order);
  }

  private others(order: PaidOrder): PaidOrder[] {
    return this.waiting.filter((one) => keyOf(one) !== keyOf(order));
  }
}

/** The mark alone is not unique: the player may have paid twice, if the first payment seemed lost. */
const keyOf = ({ request }: PaidOrder): string =>
  'transactionIdentifier' in request ? request.transactionIdentifier + request.mark : request.mark;

/**
 * Whether the hall server need not be asked again. A refused order is kept, since it may be accepted later. So is one
 * that may only not have been credited yet.
 */
function isFinal({ isPaid, request }: PaidOrder, { code, rechargeCode }: Credit): boolean {
  if (code !== GAME_CODE.SUCCESS) return false;
  const age = TimeUtil.getTimestamp() - readTag(request.mark).time;
  return rechargeCode === CREDITED || isPaid === false || age > NOT_GIVEN_UP_FOR[isPaid ? 'paid' : 'open'];
}

async function reachHall(order: PaidOrder): Promise<Credit> {
  let isRepeated = false;
  for (let wait = RETRY_MS.first; ; wait = Math.min(2 * wait, RETRY_MS.longest)) {
    const reply = await send(order);
    if (reply?.isSucc) {
      // After a lost reply, a refusal may mean that the order was credited then.
      return { ...reply.res, mayBeCredited: isRepeated && reply.res.code !== GAME_CODE.SUCCESS };
    }
    isRepeated ||= reply !== null;
    await timers.delay(wait);
  }
}

/** Returns null while another player is logged in than the one who paid. */
function send({ route, request }: PaidOrder): Promise<CallResult<Res<PayRoute>>> | null {
  if (route === 'hall/recharge/WxPayMoney') {
    const { openid, roleUin, mark } = request;
    const session = accountServerData.getWxSessionInfo();
    return session?.openid === openid ? http.ApiWxPayMoney(openid, session.session_key, roleUin, mark) : null;
  }
  const { openid, orderId, productIdentifier, transactionIdentifier, receipt, mark, payType } = request;
  return http.ApiIosPayMoney(openid, orderId, productIdentifier, transactionIdentifier, receipt, mark, payType);
}

export const paidOrders = new PaidOrders();
