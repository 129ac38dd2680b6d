/*
 * Declares the payment calls, one for each way of paying. The fields identify the order or the
 * player, and amounts are numbers.
 */
import { code } from '../fields';
import { api, f, num, opt, text } from '../schema';

/**
 * `rechargeCode` is separate from the result code and may be missing, so callers must handle both.
 * `WebPayMoney` replies with the code alone.
 */
export const recharge = {
  IosPayMoney: api(
    564,
    [
      f('openid', text),
      f('orderId', text),
      f('productIdentifier', text),
      f('transactionIdentifier', text),
      f('receipt', text),
      f('mark', text),
      f('payType', text),
    ],
    [code, opt('rechargeCode', num)],
  ),
  WebPayMoney: api(
    528,
    [
      f('gameId', text),
      f('orderId', text),
      f('userId', text),
      f('userName', text),
      f('gameMoney', num),
      f('money', num),
      f('mark', text),
      f('time', num),
      f('sign', text),
      f('server', num),
      f('ext', text),
      f('test', num),
    ],
    [code],
  ),
  WxPayMoney: api(
    560,
    [f('openid', text), f('session_key', text), f('roleUin', num), f('mark', text)],
    [code, opt('rechargeCode', num)],
  ),
};
