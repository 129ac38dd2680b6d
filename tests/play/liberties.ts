/**
 * What the protocol leaves to the servers, call by call. What the client makes up for stands in its own table, from which
 * the test servers take their liberties. The codes below are only examples: the client looks at none of them. The rest
 * was promised to it: changed cards, props, equipment, counters and tasks always come as messages.
 */
import { GAME_CODE } from '../../src/define';
import { type Consequence, consequences } from '../../src/net/consequences';
import type { ApiRoute } from '../../src/protocols';

/** By route. */
type Table<T> = { readonly [route: string]: T };

/** The codes by which a server may say that there is nothing yet, in place of an empty list, map or record. */
export const NONE_YET: Table<GAME_CODE> = {
  'logic/card/GetCardLevelDataList': GAME_CODE.CARD_NOT_EXIST,
  'logic/card/GetRoleCardDataListByUin': GAME_CODE.CARD_NOT_EXIST,
  'logic/collect/GetCollectDataList': GAME_CODE.AWARD_DATA_NOT_EXIST,
  'logic/fusion/GetFusionCardDataList': GAME_CODE.CARD_NOT_EXIST,
  'logic/goddess/GetGoddessCardDataList': GAME_CODE.CARD_NOT_EXIST,
  'logic/guild/GetGuildApplyList': GAME_CODE.GUILD_APPLY_NOT_EXIST,
  'logic/guild/GetGuildAwardDataList': GAME_CODE.GUILD_GUILD_AWARD_NOT_EXIST,
  'logic/guild/GetGuildExpeditionProgress': GAME_CODE.GUILD_EXPEDITION_NOT_EXIST,
  'logic/guild/GetGuildLogList': GAME_CODE.GUILD_NOT_FOUND,
  'logic/guild/GetGuildMemberRankList': GAME_CODE.GUILD_NOT_FOUND,
  'logic/guild/GetGuildMonthRankDataList': GAME_CODE.GUILD_NOT_FOUND,
  'logic/guild/GetGuildRechargeDataList': GAME_CODE.GUILD_NOT_FOUND,
  'logic/guild/GetGuildSeasonRankDataList': GAME_CODE.GUILD_NOT_EXIST,
  'logic/guild/GetRankGuildBossList': GAME_CODE.GUILD_GUILD_BOSS_NOT_EXIST,
  'logic/guild/GetRankGuildDataList': GAME_CODE.GUILD_NOT_EXIST,
  'logic/guild/GetRankGuildTeamList': GAME_CODE.GUILD_TEAM_NOT_EXIST,
  'logic/guild/RequestStartGuildBossBattle': GAME_CODE.GUILD_GUILD_BOSS_NOT_EXIST,
  'logic/guild/SearchGuildDataByName': GAME_CODE.GUILD_NAME_NOT_EXIST,
  'logic/friend/GetFriendDataList': GAME_CODE.FRIEND_NOT_FRIEND,
  'logic/friend/SearchFriendData': GAME_CODE.ROLE_NOT_FIND_DB_ROLE,
  'logic/mail/GetMailDataListByUin': GAME_CODE.MAIL_GET_MAIL_DATA_FILED,
  'logic/mail/GetMailOutboxListByUin': GAME_CODE.MAIL_GET_MAIL_DATA_FILED,
  'logic/trade/GetFriendTradeDataList': GAME_CODE.TRADE_PERSONAL_SHOP_NOT_EXITS,
  'logic/trade/GetPersonalShopByGroup': GAME_CODE.TRADE_PERSONAL_SHOP_NOT_EXITS,
  'logic/trade/GetTradeGoodsDataListByUin': GAME_CODE.TRADE_NOT_FIND_GOODS,
  'logic/trade/GetTradeLogListByUin': GAME_CODE.TRADE_NOT_FIND_GOODS,
  'logic/trade/SearchTradeGoodsDataList': GAME_CODE.TRADE_NOT_FIND_GOODS,
  'logic/trade/GetAcquisitionDataList': GAME_CODE.TRADE_NOT_FIND_GOODS,
  'logic/recall/GetRecallRoleDataListById': GAME_CODE.RECALL_ROLE_NOT_EXIST,
  'logic/recall/GetRecallRoleDataListByUin': GAME_CODE.RECALL_ROLE_NOT_EXIST,
  'logic/game/GetInviteMarryData': GAME_CODE.MARRY_DATA_ERROR,
  'logic/activity/GetFullGroupBuyOpenDataList': GAME_CODE.ACTIVITY_NOT_EXIST,
  'logic/activity/GetStrategyVoteDataList': GAME_CODE.ACTIVITY_NOT_EXIST,
  'logic/activity/GetSystemPrivilegeDataList': GAME_CODE.AWARD_DATA_NOT_EXIST,
  'logic/activity/GetTimeLimitActivityDataByUin': GAME_CODE.ACTIVITY_NOT_EXIST,
  'logic/activity/GetTreasureAwardOpenData': GAME_CODE.ACTIVITY_NOT_EXIST,
  'logic/activity/GetWarOrderOpenDataList': GAME_CODE.ACTIVITY_NOT_EXIST,
  'logic/award/GetAllRankAwardDataList': GAME_CODE.AWARD_DATA_NOT_EXIST,
  'logic/award/GetHappyAwardDataList': GAME_CODE.AWARD_DATA_NOT_EXIST,
  'logic/award/GetMaintainAwardDataList': GAME_CODE.AWARD_DATA_NOT_EXIST,
  'logic/game/GetPhoneVerifyCode': GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE,
  'logic/game/GetRoleTempDataList': GAME_CODE.ROLE_NOT_FIND_DB_ROLE,
  'logic/rank/GetActivityRankDataListByType': GAME_CODE.ROLE_NOT_FIND_DB_ROLE,
  'logic/rank/GetRankDataListByType': GAME_CODE.ROLE_NOT_FIND_DB_ROLE,
  'logic/rank/GetWeeklyHotPointRankDataList': GAME_CODE.ROLE_NOT_FIND_DB_ROLE,
  'logic/recharge/GetGameConsumeDataByTime': GAME_CODE.RECHARGE_PAY_MONEY_NOT,
  'logic/recharge/GetRechargeDataListByTime': GAME_CODE.RECHARGE_PAY_MONEY_NOT,
  'logic/recharge/GetRechargeRecordListByTime': GAME_CODE.RECHARGE_PAY_MONEY_NOT,
  'logic/role/GetRolePrivilegeDataList': GAME_CODE.AWARD_DATA_NOT_EXIST,
  'logic/role/GetRoomRoleDataByUin': GAME_CODE.ROLE_NOT_FIND_DB_ROLE,
  'logic/role/RandomRoleName': GAME_CODE.ROLE_NAME_IS_EXIST,
  'logic/role/SearchRoleData': GAME_CODE.ROLE_NOT_FIND_DB_ROLE,
  'logic/task/GetTaskByUin': GAME_CODE.TASK_NOT_EXIST,
  'logic/battle/GetBattleAutoAwardDataList': GAME_CODE.BATTLE_AUTO_AWARD_NOT_ENOUGH,
  'logic/battle/GetBattleRecordCardUniqueIdList': GAME_CODE.BATTLE_RESULT_NON_EXIST_CARD_ID,
  'logic/battle/GetChapterBattleGridDataList': GAME_CODE.MAP_NOT_EXIST,
  'logic/map/GetChapterWeeklyRankList': GAME_CODE.MAP_NOT_EXIST,
  'logic/map/GetMapDataByUin': GAME_CODE.MAP_NOT_EXIST,
  'logic/map/GetMapWeeklyRankList': GAME_CODE.MAP_NOT_EXIST,
  'logic/game/GetChallengeBattleCardList': GAME_CODE.UNLIMIT_INDEX_LOW,
  'logic/game/GetChallengeSelectCardUidList': GAME_CODE.UNLIMIT_INDEX_LOW,
  'logic/game/GetGuildExpeditionCardList': GAME_CODE.GUILD_EXPEDITION_NOT_EXIST,
  'logic/game/GetSelectCardUidList': GAME_CODE.CARD_NOT_EXIST,
  'room/GetRoomRoleDataByUin': GAME_CODE.ROOM_ROLE_ENTITY_NOT_EXITS,
  'team/battle/GetTeamDataList': GAME_CODE.TEAM_NULL,
  'hall/auth/KickAccount': GAME_CODE.PLAYER_IS_OFFLINE,
  'hall/config/LoadGameConfigByJsonFile': GAME_CODE.ACTION_INVALID,
  'hall/map/GetMapEnemyInfo': GAME_CODE.MAP_NOT_EXIST,
  'hall/map/GetMapInfoById': GAME_CODE.MAP_NOT_EXIST,
  'hall/map/GetSceneMapAssets': GAME_CODE.MAP_NOT_EXIST,
  'logic/game/GetSetupData': GAME_CODE.ROLE_NOT_FIND_DB_ROLE,
};

/** The messages that a server need not send to the player who has made the call: he knows of the change already. */
export const freeMessages = (route: string): readonly string[] => rowOf(route)?.untold ?? [];

/** What the player has received is always listed, though the client also makes up for servers that forget it. */
const PROMISED = 'arrBasePropList';

/** The fields of a good reply that a server may leave out. */
export function freeFields(route: string, request: unknown): readonly string[] {
  // A route without a row falls back to an empty object, so `unsaid` becomes an empty list and
  // `fills` stays undefined; the next line then gives an empty list instead of throwing. A row may
  // also have just one of the two, and the default covers a missing `unsaid`. It applies to
  // undefined alone, not to null. `rowOf` is a constant that is assigned further down, which works
  // because this body runs only when somebody calls it. A call while this module is still being
  // evaluated, before that assignment, would throw a ReferenceError.
  const { unsaid = [], fills } = rowOf(route) ?? {};
  // `fills` is called with the request, and only the keys of its result count here, not the
  // values. The same route may therefore give other fields for another request. The cast to
  // `never` is needed since a plain string tells the compiler nothing about the type of the
  // request: the caller has to pass the one that belongs to this route. With `unsaid` as ['a'] and
  // a result of { b: 1, arrBasePropList: [] }, the list is first a, b, arrBasePropList and then a,
  // b. The filter comes last, so it covers both sources. A field named by both appears twice.
  return [...unsaid, ...Object.keys(fills?.(request as never) ?? {})].filter((field) => field !== PROMISED);
}

/** Whether the server has liberties with a call by which a player changes something. */
export const isFree = (route: string): boolean => {
  // No defaults for the three parts, unlike in `freeFields`: here it matters whether a part is
  // there at all. With an empty list as the default of `unsaid`, the chain below would stop at
  // that list, which is truthy, and each route would count as free. `fills` is only looked at and
  // not called, so this needs no request, and callers can ask before there is one. The empty
  // object serves routes without a row: all three parts are undefined then, and `DONE_AGAIN` alone
  // decides.
  const { unsaid, fills, untold } = rowOf(route) ?? {};
  // `??` passes over null and undefined only, so the first part that exists decides, and even an
  // empty list makes the route free. A row whose `fills` yields nothing but `arrBasePropList` is
  // free here too, though `freeFields` returns an empty list for it. The second half adds calls
  // that can be refused when repeated: 'hall/auth/AccountRegister' is free through `DONE_AGAIN`,
  // whatever its row says. `NONE_YET` is not asked, so a route that stands only there, such as
  // 'logic/map/GetMapDataByUin', is free only if its row has one of the parts.
  return Boolean(unsaid ?? fills ?? untold) || route in DONE_AGAIN;
};

/**
 * The one place where a plain string is used as a key of the typed table. The first cast allows
 * the lookup for any string, so a misspelt route raises no error: it gives undefined, and the
 * functions above then report no liberties from the table. Undefined is part of the declared
 * result for this reason, which makes the compiler insist that callers deal with a missing row.
 * The cast to `never` lets the row of one unknown route pass as the general type. This also means
 * that the compiler no longer checks which request belongs to the `fills` of a row.
 */
const rowOf = (route: string): Consequence<ApiRoute> | undefined => consequences[route as ApiRoute] as never;

/** The maps of a reply of which a server may send only the entry that the call has changed, and what names that entry. */
export const ONLY_CHANGED: Table<{ map: string; key: string }> = {
  'logic/activity/BuyFullGroupPropData': { map: 'distAwardIndexCount', key: 'awardIndex' },
};

/**
 * How a server refuses a call that it has carried out already. It can't know this of props that are used up, since who has
 * two may use both.
 */
export const DONE_AGAIN: Table<GAME_CODE> = {
  'logic/card/CardAttrInherit': GAME_CODE.CARD_NOT_EXIST,
  'logic/card/CardTransfer': GAME_CODE.CARD_TRANSFER_UPDATE_ERROR,
  'logic/card/CardUpgrade': GAME_CODE.CARD_NOT_EXIST,
  'logic/cookery/ComposeCookery': GAME_CODE.COOKERY_ALREADY_EXIST,
  'logic/equip/DecomposeEquipGem': GAME_CODE.BOSS_COPY_TODAY_TIME_ERROR,
  'logic/equip/DetachEquipGem': GAME_CODE.GEM_NOT_IN_ITEM,
  'logic/equip/InlayEquipGem': GAME_CODE.GEM_INLAY_SAME,
  'logic/equip/OpenEquipSlot': GAME_CODE.EQUIP_NOT_ENOUGH_SLOT,
  'logic/equip/RequestExchangeEquipData': GAME_CODE.BOSS_COPY_TODAY_TIME_ERROR,
  'logic/equip/UpgradeEquipGem': GAME_CODE.GEM_NOT_IN_ITEM,
  'logic/equip/WearEquip': GAME_CODE.CARD_ID_ERROR,
  'logic/fusion/TransferFusionCardData': GAME_CODE.CARD_LEVEL_TOO_LOW,
  'logic/goddess/ChangeGoddessBattleCard': GAME_CODE.GODDESS_CARD_REPEAT,
  'logic/goddess/RoleSkillLevelUp': GAME_CODE.ROLE_SKILL_PROGRESS_ERROR,
  'logic/goddess/SelectGoddessCardData': GAME_CODE.GODDESS_CARD_REPEAT,
  'logic/train/ReceiveTrainSkillAwardList': GAME_CODE.CARD_TRAIN_ALREADY_GET_AWARD,
  'logic/train/RequestVipTrainSkill': GAME_CODE.CARD_TRAIN_COUNT_NOT_ENOUGH,
  'logic/guild/AgreeJoinGuild': GAME_CODE.GUILD_HAS_ALREADY,
  'logic/guild/ApplyJoinGuild': GAME_CODE.GUILD_HAS_ALREADY,
  'logic/guild/CreateGuild': GAME_CODE.GUILD_HAS_ALREADY,
  'logic/guild/DealWithGuildApply': GAME_CODE.GUILD_APPLY_NOT_EXIST,
  'logic/guild/DeleteGuild': GAME_CODE.GUILD_NOT_EXIST,
  'logic/guild/DeleteGuildAwardData': GAME_CODE.GUILD_GUILD_AWARD_NOT_EXIST,
  'logic/guild/ExpelGuild': GAME_CODE.GUILD_NOT_MEMBER,
  'logic/guild/QuitGuild': GAME_CODE.GUILD_NOT_MEMBER,
  'logic/guild/ReceiveGuildAwardData': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/guild/RefuseGuildInvite': GAME_CODE.GUILD_APPLY_NOT_EXIST,
  'logic/guild/TransferGuild': GAME_CODE.GUILD_NOT_CHIEF_MAIN,
  'logic/guild/UpdateGuildName': GAME_CODE.GUILD_NAME_IS_EXIST,
  'logic/guild/UpdateMemberPost': GAME_CODE.GUILD_POST_NOT_EXCHANGE,
  'logic/friend/AddFriendData': GAME_CODE.FRIEND_RELATION_EXIST,
  'logic/friend/DeleteFriendData': GAME_CODE.FRIEND_NOT_FRIEND,
  'logic/mail/DeleteMailDataById': GAME_CODE.MAIL_GET_MAIL_DATA_FILED,
  'logic/mail/DeleteMailOutboxById': GAME_CODE.MAIL_GET_MAIL_DATA_FILED,
  'logic/mail/GetMailAffixById': GAME_CODE.MAIL_NOT_HAVE_AFFIX,
  'logic/mail/GetMailOutboxAffixById': GAME_CODE.MAIL_NOT_HAVE_AFFIX,
  'logic/trade/AddTradeGoodsData': GAME_CODE.CARD_NOT_EXIST,
  'logic/trade/BuyTradeGoodsData': GAME_CODE.TRADE_GOODS_HAS_SOLD,
  'logic/trade/CancelTradeGoodsData': GAME_CODE.TRADE_NOT_FIND_GOODS,
  'logic/trade/RenewPersonalShop': GAME_CODE.TRADE_INDEX_IS_TOO_SMALL,
  'logic/recall/BindRecallRoleData': GAME_CODE.RECALL_BIND_ROLE_IS_EXIST,
  'logic/recall/ReceiveRecallAwardData': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/game/RequestMarryByUin': GAME_CODE.MARRY_WAIT_PROPOSE,
  'logic/game/UpdateInviteMarryData': GAME_CODE.MARRY_IS_ALREADY,
  'logic/game/RequestDivorce': GAME_CODE.MARRY_IS_NOT_MARRY,
  'logic/activity/BuyFullGroupPropData': GAME_CODE.ACTIVITY_AWARD_MAX_COUNT,
  'logic/activity/GetLuckyCatAwardData': GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED,
  'logic/activity/ReceiveGameActivityReward': GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED,
  'logic/activity/ReceiveTreasureSurplusAward': GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED,
  'logic/activity/ReceiveWarOrderReward': GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED,
  'logic/award/GetBeginnerGuideAward': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/award/RequestGetAchieveAward': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/award/RequestGetAward': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/award/RequestGetCdkAward': GAME_CODE.AWARD_CDK_SAME_AWARDED,
  'logic/award/RequestGetDailyVipAward': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/award/RequestGetMaintainAwardData': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/award/RequestGetRankAwardData': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/award/RequestGetStarAward': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/game/RequestBindPhoneNumber': GAME_CODE.ROLE_BIND_PHONE_IS_EXIST,
  'logic/game/RequestSendSmsVerifyCode': GAME_CODE.ROLE_VERIFY_CODE_TIME,
  'logic/game/RequestVerifySmsCode': GAME_CODE.ROLE_PHONE_VERIFY_CODE_ERROR,
  'logic/game/UpdateDouYinAward': GAME_CODE.AWARD_HAS_AWARDED,
  'logic/role/ChangeRoleName': GAME_CODE.ROLE_NAME_IS_EXIST,
  'logic/role/UseDailyPrivilege': GAME_CODE.ROLE_DAILY_PRIVILEGE_USED,
  'logic/task/GetTaskAward': GAME_CODE.TASK_HAS_AWARDED,
  'logic/task/RequestGetTaskAwardList': GAME_CODE.TASK_HAS_AWARDED,
  'logic/battle/SendBattleGameOver': GAME_CODE.BATTLE_RESULT_NON_EXIST_UID,
  'team/battle/JoinTeam': GAME_CODE.TEAM_IN_TEAM,
  'team/battle/LeaveTeam': GAME_CODE.TEAM_NOT_IN_TEAM,
  'team/battle/KickTeam': GAME_CODE.TEAM_NOT_IN_TEAM,
  'team/battle/EnterTeamBattle': GAME_CODE.TEAM_IS_GAME_PLAYING,
  'team/battle/StartTeamBattle': GAME_CODE.TEAM_IS_GAME_PLAYING,
  'team/battle/EndTeamBattle': GAME_CODE.ACTION_INVALID,
  'team/match/EnterTeamMatch': GAME_CODE.TEAM_IN_MATCHING,
  'team/match/CancelTeamMatch': GAME_CODE.TEAM_NOT_IN_TEAM,
  'comm/EntryComm': GAME_CODE.ROOM_ROLE_TOKEN_EXIST,
  'hall/auth/AccountRegister': GAME_CODE.AUTH_ACCOUNT_IS_EXIST,
  'hall/auth/AccountResetPassword': GAME_CODE.LOGIN_PASSWORD_ERROR,
  'hall/auth/SendSmsVerifyCode': GAME_CODE.ROLE_VERIFY_CODE_TIME,
};
