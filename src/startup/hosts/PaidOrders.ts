import { local } from '../../core/local';
import { accountServerData } from '../../data/accountServerData';
import { GAME_CODE } from '../../define';
import { timers } from '../../engine';
import { awaitBill, expectNoBill } from '../../form/tips/awaitedBills';
import { http } from '../../net/HttpUtil';
import type { CallResult } from '../../net/rpc/frames';
import type { Req, Res } from '../../protocols';

type PayRoute = 'hall/recharge/IosPayMoney' | 'hall/recharge/WxPayMoney';

/** What the hall has to learn, so that the player gets what he has paid for. The session's key is never stored. */
export type PaidOrder = { [R in PayRoute]: { route: R; request: Omit<Req<R>, 'session_key'> } }[PayRoute];
type Credit = Res<PayRoute>;

/** The hall's word for an order that it has credited. */
export const CREDITED = 2;

const STORED_AS = 'paidOrders';
const RETRY_MS = { first: 2000, longest: 60_000 };

/**
 * Purchases that a host has charged, until the hall has credited them. They are kept on the device, so that neither a
 * lost connection nor the end of the game costs the player what he has paid for.
 */
export class PaidOrders {
  /** Marks of the orders that are on their way to the hall. */
  private readonly sending = new Set<string>();

  get waiting(): readonly PaidOrder[] {
    return local.getGlobalData<PaidOrder[]>(STORED_AS) ?? [];
  }

  /** From the moment on when the player may have paid. */
  keep(order: PaidOrder): void {
    local.setGlobalData(STORED_AS, [...this.others(order), order]);
  }

  /** Tells the hall, as often as it takes until it answers. */
  async credit(order: PaidOrder): Promise<Credit> {
    const key = keyOf(order);
    this.keep(order);
    this.sending.add(key);
    awaitBill(order.request.mark);
    const answer = await reachHall(order);
    if (answer.rechargeCode !== CREDITED) expectNoBill(order.request.mark);
    this.sending.delete(key);
    // What the hall refuses today it may credit when it is asked again.
    if (answer.code === GAME_CODE.SUCCESS) local.setGlobalData(STORED_AS, this.others(order));
    return answer;
  }

  /** Goes on with what earlier runs left behind. */
  resume(): void {
    for (const order of this.waiting) if (!this.sending.has(keyOf(order))) void this.credit(order);
  }

  private others(order: PaidOrder): PaidOrder[] {
    return this.waiting.filter((one) => keyOf(one) !== keyOf(order));
  }
}

/** One mark may stand for two payments, when the first seemed lost. */
const keyOf = ({ request }: PaidOrder): string =>
  'transactionIdentifier' in request ? request.transactionIdentifier + request.mark : request.mark;

async function reachHall(order: PaidOrder): Promise<Credit> {
  for (let wait = RETRY_MS.first; ; wait = Math.min(2 * wait, RETRY_MS.longest)) {
    const reply = await send(order);
    if (reply?.isSucc) return reply.res;
    await timers.delay(wait);
  }
}

/** Null while somebody else is logged in than who paid. */
function send({ route, request }: PaidOrder): Promise<CallResult<Credit>> | null {
  if (route === 'hall/recharge/WxPayMoney') {
    const { openid, roleUin, mark } = request;
    const session = accountServerData.getWxSessionInfo();
    return session?.openid === openid ? http.ApiWxPayMoney(openid, session.session_key, roleUin, mark) : null;
  }
  const { openid, orderId, productIdentifier, transactionIdentifier, receipt, mark, payType } = request;
  return http.ApiIosPayMoney(openid, orderId, productIdentifier, transactionIdentifier, receipt, mark, payType);
}

export const paidOrders = new PaidOrders();
