import { f, num, record, text, type ValueOf } from '../schema';

/** A payment's bill; `payRmb` counts hundredths of a yuan. */
export const RechargeData = record(f('billTag', text), f('payRmb', num), f('payMoney', num), f('dateTime', text));
export type RechargeData = ValueOf<typeof RechargeData>;

/** What was credited and spent on one day. */
export const RechargeRecord = record(f('statDate', text), f('payMoney', num), f('consumeMoney', num));
export type RechargeRecord = ValueOf<typeof RechargeRecord>;

export const GameConsumeData = record(f('billNo', text), f('costType', num), f('costValue', num), f('updateTime', num));
export type GameConsumeData = ValueOf<typeof GameConsumeData>;

/** A pay order of the hall. */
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
