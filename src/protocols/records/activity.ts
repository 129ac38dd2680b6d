/*
 * Defines the records for activities, awards, votes, war orders and privileges, and derives their
 * types with `ValueOf`, so that each shape is written once. The calls of the logic server use many
 * of them in replies, and some in requests. Several come in pairs: one record describes an offer
 * with its name and period, and another with the same `uniqueId` holds the counts or statuses of
 * its awards. Where a field has a third argument, that is a number of its own, which need not
 * follow its place in the list.
 */
import { WAR_ORDER_TYPE } from '../../define';
import { enumOf, f, list, mapByNumber, num, opt, record, text, type ValueOf } from '../schema';

/**
 * An activity that the servers have switched on. `beginWeekDay` and `endWeekDay` are two single days on which the
 * activity hub lists it, not a range.
 */
export const GameActivityData = record(
  f('id', num),
  f('uniqueId', num),
  f('activityName', text),
  f('platform', text),
  f('logicGroupId', num),
  f('activityId', num),
  f('activityIndex', num),
  f('beginTime', num),
  f('endTime', num),
  f('beginWeekDay', num),
  f('endWeekDay', num),
  f('title', text),
  f('activityDesc', text),
  f('activityTabType', num),
  f('goTag', num),
  f('delayActivity', num),
  f('open', num),
  f('activitySort', num),
);
/**
 * Schema and type can share a name because TypeScript keeps values and types apart, so one import
 * brings both.
 */
export type GameActivityData = ValueOf<typeof GameActivityData>;

/** An activity of the first days after a server group opened. */
export const OpenGroupActivityData = record(
  f('id', num),
  f('uniqueId', num),
  f('activityName', text),
  f('activityTabType', num),
  f('platform', text),
  f('logicGroupId', num),
  f('activityId', num),
  f('activityIndex', num),
  f('startDay', num),
  f('endDay', num),
  f('activityDesc', text),
  f('awardDesc', text),
  f('open', num),
);
export type OpenGroupActivityData = ValueOf<typeof OpenGroupActivityData>;

/** How often an activity's award was taken. */
export const ActivityAwardData = record(
  f('activityId', num),
  f('contentIndex', num),
  f('awardCount', num),
  f('awardTime', num),
);
export type ActivityAwardData = ValueOf<typeof ActivityAwardData>;

/**
 * `activityId` and `activityIndex` also occur in `GameActivityData`; `awardIndex` tells the
 * entries of one activity apart.
 */
export const TimeLimitActivityData = record(
  f('activityId', num),
  f('activityIndex', num),
  f('awardIndex', num),
  f('activityValue', num),
);
export type TimeLimitActivityData = ValueOf<typeof TimeLimitActivityData>;

/** How many extra slots the player has earned, for the bags and for the cards in battle. */
export const AwardData = record(
  f('cardGridCount', num),
  f('equipmentGridCount', num),
  f('materialGridCount', num),
  f('propsGridCount', num),
  f('battleGridCount', num),
);
export type AwardData = ValueOf<typeof AwardData>;

/** The taken awards of one type. `awardIndex` is the AWARD_TYPE; `awardStatus` has one bit for each taken award. */
export const AwardStatus = record(f('awardIndex', num), f('awardStatus', num));
/**
 * An `awardStatus` of 5, binary 101, has two bits set and so means two taken awards.
 */
export type AwardStatus = ValueOf<typeof AwardStatus>;

/**
 * Unlike `AwardStatus`, an entry belongs to one chapter of one map type, the same pair that
 * `RequestGetStarAward` sends.
 */
export const StarAwardStatus = record(f('mapType', num), f('chapterId', num), f('awardStatus', num));
export type StarAwardStatus = ValueOf<typeof StarAwardStatus>;

/** What the player has done today; `onlineAwardTime` is in seconds. `loginDays` counts all days with a login. */
export const DailyUpdateData = record(
  f('loginDays', num),
  f('onlineAwardTime', num),
  f('mapCount', num),
  f('fourCount', num),
  f('teamCount', num),
  f('pvpCount', num),
  f('trainingGrowCount', num),
  f('updateTime', num),
);
export type DailyUpdateData = ValueOf<typeof DailyUpdateData>;

/**
 * The last three fields are optional, so code that shows a role must cope without its name or last
 * login.
 */
export const RecallRoleData = record(
  f('uin', num),
  f('bindUin', num),
  f('rechargeMoney', num),
  f('loginDayCount', num),
  f('teamCount', num),
  f('bindTeamCount', num),
  opt('roleName', text),
  opt('awardStatus', num),
  opt('lastLoginTime', num),
);
export type RecallRoleData = ValueOf<typeof RecallRoleData>;

/**
 * `awardData` is a text, not a list of items, so it has to be parsed before use. The award has an
 * end of its own, apart from the end of the maintenance.
 */
export const MaintainAwardData = record(
  f('id', num),
  f('platformId', num),
  f('logicGroupId', num),
  f('maintainStartTime', num),
  f('maintainCompleteTime', num),
  f('awardCompleteTime', num),
  f('createTime', num),
  f('type', num),
  f('awardData', text),
);
export type MaintainAwardData = ValueOf<typeof MaintainAwardData>;

/**
 * `distAwardIndexCount` maps an award's index to a count: {1: 12} means 12 for index 1.
 * `BuyFullGroupPropData` can reply with a map of the same name.
 */
export const FullGroupBuyOpenData = record(
  f('uniqueId', num),
  f('activityName', text),
  f('platformId', num),
  f('logicGroupId', num),
  f('beginTime', num),
  f('endTime', num),
  f('activityDesc', text),
  f('status', num),
  f('sort', num),
  f('distAwardIndexCount', mapByNumber(num)),
);
export type FullGroupBuyOpenData = ValueOf<typeof FullGroupBuyOpenData>;

/**
 * What one player bought of one award, while `FullGroupBuyOpenData` describes the offer itself and
 * has no `uin`.
 */
export const FullGroupBuyData = record(
  f('uin', num),
  f('uniqueId', num),
  f('awardIndex', num),
  f('buyCount', num),
  f('logicGroupId', num),
);
export type FullGroupBuyData = ValueOf<typeof FullGroupBuyData>;

/**
 * Voting and collecting the award have separate periods. The numbers at the end run 11, 12, 14,
 * 13, 10, so a field must keep its number when its line moves, and a new field needs an unused
 * one. The prop ids in `votePropData` are texts, although the prop calls take `propsId` as a
 * number.
 */
export const StrategyVoteData = record(
  f('uin', num),
  f('roleName', text),
  f('startTime', num),
  f('endTime', num),
  f('logicGroupId', num),
  f('accountId', text),
  f('awardStartTime', num),
  f('awardEndTime', num),
  f('voteValue', num, 11),
  f('uniqueId', num, 12),
  f('equipIds', list(num), 14),
  f(
    'votePropData',
    record(f('costPropID', text), f('costCount', num), f('awardPropID', text), f('awardCount', num)),
    13,
  ),
  f('updateTime', num, 10),
);
export type StrategyVoteData = ValueOf<typeof StrategyVoteData>;

/**
 * `activityType` stands second but has the number 9, while the fields after it run from 1 to 8.
 * Numbering them by place would change nearly all of them.
 */
export const TreasureAwardOpenData = record(
  f('uniqueId', num),
  f('activityType', num, 9),
  f('activityName', text, 1),
  f('platformId', num, 2),
  f('logicGroupId', num, 3),
  f('beginTime', num, 4),
  f('endTime', num, 5),
  f('activityDesc', text, 6),
  f('status', num, 7),
  f('sort', num, 8),
);
export type TreasureAwardOpenData = ValueOf<typeof TreasureAwardOpenData>;

/**
 * `receiveAwardCount` is a count, not a set of bits like the `awardStatus` of `AwardStatus`.
 */
export const TreasureAwardData = record(f('uniqueId', num), f('awardIndex', num), f('receiveAwardCount', num));
export type TreasureAwardData = ValueOf<typeof TreasureAwardData>;

/**
 * Each id stands for one member of WAR_ORDER_TYPE, so an id must stay with its value. A new member
 * is not part of this schema until it is listed here with an id of its own.
 */
export const WarOrderType = enumOf([
  { id: 0, value: WAR_ORDER_TYPE.DIAMOND },
  { id: 1, value: WAR_ORDER_TYPE.EXP },
  { id: 2, value: WAR_ORDER_TYPE.UPGRADE_COUNT },
]);
export type WarOrderType = ValueOf<typeof WarOrderType>;

/**
 * The explicit numbers start at 6, leave out 9 and give `status` 11 before `sort` 10, so the next
 * free number can't be read off the last line.
 */
export const WarOrderOpenData = record(
  f('uniqueId', num),
  f('orderName', text),
  f('platformId', num),
  f('logicGroupId', num),
  f('orderType', WarOrderType),
  f('beginTime', num, 6),
  f('endTime', num, 7),
  f('orderDesc', text, 8),
  f('status', num, 11),
  f('sort', num, 10),
);
export type WarOrderOpenData = ValueOf<typeof WarOrderOpenData>;

/**
 * `ReceiveWarOrderReward` sends these records back in its request. No field is optional, so a
 * caller has to pass complete records and not just the index of an award. The three statuses are
 * separate numbers.
 */
export const WarOrderAwardData = record(
  f('uniqueId', num),
  f('awardIndex', num),
  f('value', num),
  f('freeAwardStatus', num),
  f('awardStatus', num),
  f('rechargeValue', num),
  f('rechargeTime', num),
  f('newAwardStatus', num),
);
export type WarOrderAwardData = ValueOf<typeof WarOrderAwardData>;

/** A period of each day, in seconds after midnight. */
export const DailyIntervalTime = record(f('startSecondTime', num), f('endSecondTime', num));
/**
 * The period from 08:00 to 10:00 is 28800 to 36000.
 */
export type DailyIntervalTime = ValueOf<typeof DailyIntervalTime>;

/**
 * Three limits on time stand side by side: the period as a whole, the days of the week and the
 * intervals within a day. The record only carries them, so its reader has to check each. `_id`
 * comes first but has the number 9, and it may be missing.
 */
export const SystemPrivilegeData = record(
  opt('_id', text, 9),
  f('platformId', num),
  f('logicGroupId', num),
  f('beginTime', num),
  f('endTime', num),
  f('arrDailyIntervalTimeList', list(DailyIntervalTime)),
  f('privilegeType', num),
  f('privilegeValue', num, 11),
  f('arrWeeklyDayList', list(num), 7),
  f('noticeTime', num, 10),
  f('updateTime', num, 8),
);
export type SystemPrivilegeData = ValueOf<typeof SystemPrivilegeData>;
