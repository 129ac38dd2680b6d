/*
 * Defines the calls for limited-time activities, group buys, treasure awards, war orders, votes
 * and privileges as plain data. An entry gives an id, the fields of the request and those of the
 * reply, which begin with `code`. `protoOf` turns it into two types: `BuyTreasureProp` has the
 * route "logic/activity/BuyTreasureProp", and its request type is
 * "logic/activity/PtlBuyTreasureProp/ReqBuyTreasureProp". Renaming a key therefore changes both.
 */
import { awards, code } from '../fields';
import {
  FullGroupBuyData,
  FullGroupBuyOpenData,
  StrategyVoteData,
  SystemPrivilegeData,
  TimeLimitActivityData,
  TreasureAwardData,
  TreasureAwardOpenData,
  WarOrderAwardData,
  WarOrderOpenData,
} from '../records';
import { api, f, list, mapByNumber, num, opt } from '../schema';

/**
 * Ids must be unique in the whole protocol, not just in this folder, or `protoOf` throws. The
 * order of request fields is that of the client method's arguments: swapping `uniqueId` and
 * `awardIndex`, both numbers, would still compile in callers and send the wrong values.
 * `GetTreasureAwardDataList` and `GetWarOrderAwardDataList` reply with `code` alone; the award
 * lists come with the calls for the open data.
 */
export const activity = {
  BuyFullGroupPropData: api(
    506,
    [f('uniqueId', num), f('awardIndex', num)],
    [code, awards, opt('distAwardIndexCount', mapByNumber(num)), opt('buyCount', num)],
  ),
  BuyTreasureProp: api(496, [f('uniqueId', num), f('buyCount', num)], [code, awards]),
  GetFullGroupBuyOpenDataList: api(
    507,
    [],
    [
      code,
      opt('arrFullGroupBuyDataList', list(FullGroupBuyData)),
      opt('arrFullGroupBuyOpenDataList', list(FullGroupBuyOpenData)),
    ],
  ),
  GetLuckyCatAwardData: api(
    205,
    [f('receiveLuckyAwardType', num), f('watchTime', num)],
    [code, opt('awardIndex', num), opt('uniqueId', num), awards],
  ),
  GetStrategyVoteDataList: api(542, [], [code, opt('arrStrategyVoteDataList', list(StrategyVoteData))]),
  GetSystemPrivilegeDataList: api(512, [], [code, opt('arrSystemPrivilegeDataList', list(SystemPrivilegeData))]),
  GetTimeLimitActivityDataByUin: api(206, [], [code, opt('arrTimeLimitActivityData', list(TimeLimitActivityData))]),
  GetTreasureAwardDataList: api(497, [], [code]),
  GetTreasureAwardOpenData: api(
    499,
    [],
    [
      code,
      opt('arrTreasureAwardOpenDataList', list(TreasureAwardOpenData)),
      opt('arrTreasureAwardDataList', list(TreasureAwardData)),
    ],
  ),
  GetWarOrderAwardDataList: api(490, [], [code]),
  GetWarOrderOpenDataList: api(
    484,
    [],
    [
      code,
      opt('arrWarOrderOpenDataList', list(WarOrderOpenData)),
      opt('arrWarOrderAwardDataList', list(WarOrderAwardData)),
    ],
  ),
  OpenTreasureAward: api(498, [f('uniqueId', num), f('openAwardCount', num)], [code, awards]),
  ReceiveGameActivityReward: api(207, [f('uniqueId', num), f('awardIndex', num)], [code, awards]),
  ReceiveStrategyVoteData: api(543, [], [code]),
  ReceiveTreasureSurplusAward: api(503, [f('uniqueId', num)], [code, awards]),
  ReceiveWarOrderReward: api(482, [f('arrWarOrderAwardDataList', list(WarOrderAwardData))], [code, awards]),
  RequestVoteStrategy: api(539, [f('voteUin', num)], [code, opt('strategyVoteData', StrategyVoteData)]),
  SaveWarOrderRecharge: api(485, [], [code]),
  StartLuckyWatch: api(208, [f('awardIndex', num), f('watchTime', num)], [code]),
};
