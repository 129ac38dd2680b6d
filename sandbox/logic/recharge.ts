/** Bills for real money. The hall of a test group credits whatever is ordered. */
import { TimeUtil } from '../../src/core/timeUtil';
import { GAME_CODE, RECHARGE_TYPE, ROLE_BASE_ID } from '../../src/define';
import type { RechargeData, RechargeRecord } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { serve, serveAnyone } from '../serve';

const INGOTS_PER_YUAN = 10;
const PAID = 2;

interface Bill {
  orderId: string;
  time: number;
  data: RechargeData;
}

const bills = kept('bills', (): Bill[] => []);

export const billsWithin = (player: Player, { beginTime, endTime }: { beginTime: number; endTime: number }) =>
  bills(player).flatMap(({ time, data }) => (beginTime <= time && time <= endTime ? [data] : []));

const dayOf = (bill: Bill) => bill.data.dateTime.slice(0, 10);

/** What was paid on each day. */
function recordsOf(list: Bill[]): RechargeRecord[] {
  return [...new Set(list.map(dayOf))].map((statDate) => ({
    statDate,
    payMoney: list.reduce((sum, bill) => sum + (dayOf(bill) === statDate ? bill.data.payMoney : 0), 0),
    consumeMoney: 0,
  }));
}

serveAnyone('hall/admin/pay/Pay', ({ payData: { orderId, uid, money, mark } }, { world }, later) => {
  const player = world.accounts.findById(uid)?.player;
  const [uin, rechargeType, yuan] = mark.split('_').map(Number);
  if (!player || player.uin !== uin || yuan !== money || !(money > 0)) return GAME_CODE.INVALID_PARAM;
  if (!bills(player).some((bill) => bill.orderId === orderId)) {
    const time = world.now();
    // Only a plain recharge is paid out in ingots; packs and cards are claimed with their bill.
    const payMoney = rechargeType === RECHARGE_TYPE.MONEY ? money * INGOTS_PER_YUAN : 0;
    const data = { billTag: mark, payRmb: money * 100, payMoney, dateTime: TimeUtil.formatDate(time * 1000) };
    bills(player).push({ orderId, time, data });
    later(() => credit(player, data));
  }
  return { code: GAME_CODE.SUCCESS, status: PAID, money, gamemoney: money * INGOTS_PER_YUAN };
});

function credit(player: Player, rechargeData: RechargeData): void {
  const { MONEY, VIP, RECHARGE_POINT } = ROLE_BASE_ID;
  const { payMoney, payRmb } = rechargeData;
  player.changeValues({ [MONEY]: payMoney, [RECHARGE_POINT]: payMoney, [VIP]: (payRmb / 100) * INGOTS_PER_YUAN });
  player.push('logic/notify/NotifyUpdateRechargeRecord', {
    rechargeRecord: recordsOf(bills(player)).at(-1) ?? null,
    rechargeData,
    distRechargeRecordList: {},
    distPayRecordList: {},
  });
}

serve('logic/recharge/GetRechargeRecordListByTime', ({ beginTime, endTime }, player) => {
  const within = bills(player).filter(({ time }) => beginTime <= time && time <= endTime);
  return {
    code: GAME_CODE.SUCCESS,
    arrRechargeRecordList: recordsOf(within),
    arrRechargeDataList: within.map((bill) => bill.data),
  };
});
