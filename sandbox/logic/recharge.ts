/** Bills for real money. The hall of a test group credits whatever is ordered. */
import type { ActivityWindow } from '../../src/config/analysesActivityConfig';
import { DAY, dateText } from '../../src/core/timeUtil';
import { ACTIVITY_ID, GAME_CODE, RECHARGE_TYPE, ROLE_BASE_ID } from '../../src/define';
import type { RechargeData, RechargeRecord } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onSeed, serve, serveAnyone, serveEmpty } from '../serve';
import { onSpent, spentByDay } from './spending';

const INGOTS_PER_YUAN = 10;
const PAID = 2;

interface Bill {
  orderId: string;
  time: number;
  data: RechargeData;
}

const bills = kept('bills', (): Bill[] => []);

export const billsWithin = (player: Player, { beginTime, endTime }: ActivityWindow) =>
  bills(player).flatMap(({ time, data }) => (beginTime <= time && time <= endTime ? [data] : []));

const dateOf = (time: number) => dateText(time, 'yyyy-MM-dd');
const dayOf = (bill: Bill) => dateOf(bill.time);

export const billTimes = (player: Player): number[] => bills(player).map(({ time }) => time);

/** What the player has paid and spent on each day of a period. */
function recordsOf(player: Player, { beginTime, endTime }: ActivityWindow): RechargeRecord[] {
  const spent = spentByDay(player, ROLE_BASE_ID.MONEY);
  return [...new Set([...bills(player).map(dayOf), ...Object.keys(spent)])]
    .filter((day) => dateOf(beginTime) <= day && day <= dateOf(endTime))
    .sort()
    .map((statDate) => ({
      statDate,
      payMoney: bills(player).reduce((sum, bill) => sum + (dayOf(bill) === statDate ? bill.data.payMoney : 0), 0),
      consumeMoney: spent[statDate] ?? 0,
    }));
}

/** Reads from a bill's tag what was bought. */
export function orderOf({ billTag }: RechargeData) {
  const [, rechargeType = 0, yuan = 0, activityId = 0, awardIndex = 0] = billTag.split('_').map(Number);
  return { rechargeType, yuan, activityId, awardIndex };
}

/** The first bill of each price, for both offers to new customers. Only bills of the second offer name an entry. */
export function firstBills(player: Player): Record<'recharges' | 'pays', Record<number, RechargeData>> {
  const first: ReturnType<typeof firstBills> = { recharges: {}, pays: {} };
  for (const { data } of bills(player)) {
    const { activityId, awardIndex, yuan } = orderOf(data);
    if (activityId === ACTIVITY_ID.FIRST_RECHARGE_RMB) first[awardIndex ? 'pays' : 'recharges'][yuan] ??= data;
  }
  return first;
}

/** "demo2" has paid for the first offer to new customers, and can claim its daily awards. */
onSeed((player, kind) => {
  if (kind !== 'demo2') return;
  const [yuan, time] = [6, player.world.now() - DAY];
  const billTag = [player.uin, RECHARGE_TYPE.RMB, yuan, ACTIVITY_ID.FIRST_RECHARGE_RMB, 0, time].join('_');
  const data = { billTag, payRmb: yuan * 100, payMoney: 0, dateTime: dateText(time) };
  bills(player).push({ orderId: 'first', time, data });
});

type Delivery = (player: Player, order: ReturnType<typeof orderOf>, bill: RechargeData) => void;
const deliveries: Delivery[] = [];

/** Registers what a feature gives for a payment. It is called once for each order. */
export function onPaid(deliver: Delivery): void {
  deliveries.push(deliver);
}

serveAnyone('hall/admin/pay/Pay', ({ payData: { orderId, uid, money, mark } }, { world }, later) => {
  const player = world.accounts.findById(uid)?.player;
  const [uin, rechargeType, yuan] = mark.split('_').map(Number);
  if (!player || player.uin !== uin || yuan !== money || !(money > 0)) return GAME_CODE.INVALID_PARAM;
  if (!bills(player).some((bill) => bill.orderId === orderId)) {
    const time = world.now();
    // Only a plain recharge, for which the back office says 0, is paid out in ingots;
    // packs and cards are claimed with their bill.
    const payMoney = (rechargeType || RECHARGE_TYPE.MONEY) === RECHARGE_TYPE.MONEY ? money * INGOTS_PER_YUAN : 0;
    const data = { billTag: mark, payRmb: money * 100, payMoney, dateTime: dateText(time) };
    bills(player).push({ orderId, time, data });
    later(() => credit(player, data));
  }
  return { code: GAME_CODE.SUCCESS, status: PAID, money, gamemoney: money * INGOTS_PER_YUAN };
});

function credit(player: Player, rechargeData: RechargeData): void {
  const { MONEY, VIP, RECHARGE_POINT } = ROLE_BASE_ID;
  const { payMoney, payRmb } = rechargeData;
  player.changeValues({ [MONEY]: payMoney, [RECHARGE_POINT]: payMoney, [VIP]: (payRmb / 100) * INGOTS_PER_YUAN });
  for (const deliver of deliveries) deliver(player, orderOf(rechargeData), rechargeData);
  pushToday(player, rechargeData);
}

/** Tells the client today's payments and expenses, by which it knows which awards can be claimed. */
function pushToday(player: Player, rechargeData: RechargeData | null): void {
  const now = { beginTime: player.world.now(), endTime: player.world.now() };
  player.push('logic/notify/NotifyUpdateRechargeRecord', {
    rechargeRecord: recordsOf(player, now)[0] ?? null,
    rechargeData,
    distRechargeRecordList: firstBills(player).recharges,
    distPayRecordList: firstBills(player).pays,
  });
}

onSpent((player, baseId) => {
  if (baseId === ROLE_BASE_ID.MONEY) pushToday(player, null);
});

// Every login asks for single expenses, of which the stand-in keeps only each day's sum.
serveEmpty('logic/recharge/GetGameConsumeDataByTime');

serve('logic/recharge/GetRechargeRecordListByTime', (window, player) => {
  return {
    code: GAME_CODE.SUCCESS,
    arrRechargeRecordList: recordsOf(player, window),
    distFirstRechargeRmbList: firstBills(player).recharges,
    distFirstPayRmbList: firstBills(player).pays,
    arrRechargeDataList: billsWithin(player, window),
  };
});
