/*
 * Defines the calls that fetch what was spent and recharged between `beginTime` and `endTime`.
 */
import { code } from '../fields';
import { GameConsumeData, RechargeData, RechargeRecord } from '../records';
import { api, f, list, mapByNumber, num, opt } from '../schema';

/**
 * `GetRechargeRecordListByTime` can reply with the same `arrRechargeDataList` as the call before
 * it, plus records and two maps from a number to a `RechargeData`. Each part is optional on its
 * own.
 */
export const recharge = {
  GetGameConsumeDataByTime: api(
    401,
    [f('beginTime', num), f('endTime', num)],
    [code, opt('arrGameConsumeDataList', list(GameConsumeData))],
  ),
  GetRechargeDataListByTime: api(
    402,
    [f('beginTime', num), f('endTime', num)],
    [code, opt('arrRechargeDataList', list(RechargeData))],
  ),
  GetRechargeRecordListByTime: api(
    403,
    [f('beginTime', num), f('endTime', num)],
    [
      code,
      opt('arrRechargeRecordList', list(RechargeRecord)),
      opt('arrRechargeDataList', list(RechargeData)),
      opt('distFirstRechargeRmbList', mapByNumber(RechargeData)),
      opt('distFirstPayRmbList', mapByNumber(RechargeData)),
    ],
  ),
};
