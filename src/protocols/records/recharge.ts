import { f, num, record, text, type ValueOf } from '../schema';

/** The bill of a payment. `payRmb` is in hundredths of a yuan. */
export const RechargeData = record(f('billTag', text), f('payRmb', num), f('payMoney', num), f('dateTime', text));
export type RechargeData = ValueOf<typeof RechargeData>;

/** How much was credited and spent on one day, in ingots. */
export const RechargeRecord = record(f('statDate', text), f('payMoney', num), f('consumeMoney', num));
export type RechargeRecord = ValueOf<typeof RechargeRecord>;

export const GameConsumeData = record(f('billNo', text), f('costType', num), f('costValue', num), f('updateTime', num));
export type GameConsumeData = ValueOf<typeof GameConsumeData>;

/** An order that the hall server is asked to credit: `money` in yuan, for which it gives `gameMoney` in ingots. */
export const PayData = record(
  f('payType', text),
  f('orderId', text),
  f('uid', text),
  f('gameMoney', num),
  f('money', num),
  f('mark', text),
  f('time', num),
  f('sign', text),
  f('serverId', text),
);
export type PayData = ValueOf<typeof PayData>;
