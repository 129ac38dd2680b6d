// The types of the calls that `derivedCalls.ts` makes from `src/protocols/`.
// Written by `tools/writeCalls.ts`. Do not edit.
import type { Req } from '../protocols';
import type * as records from '../protocols/records';
import type { Field, Reply } from './derivedCalls';

export interface ServerCalls {
  logic: {
    ApiBuyFullGroupPropData(uniqueId: number, awardIndex: number): Reply<'logic/activity/BuyFullGroupPropData'>;
    ApiBuyTreasureProp(uniqueId: number, buyCount: number): Reply<'logic/activity/BuyTreasureProp'>;
    ApiGetLuckyCatAwardData(
      receiveLuckyAwardType: number,
      watchTime: number,
    ): Reply<'logic/activity/GetLuckyCatAwardData'>;
    ApiGetStrategyVoteDataList(): Field<'logic/activity/GetStrategyVoteDataList'>;
    ApiGetTimeLimitActivityDataByUin(): Field<'logic/activity/GetTimeLimitActivityDataByUin'>;
    ApiGetTreasureAwardDataList(): Reply<'logic/activity/GetTreasureAwardDataList'>;
    ApiGetWarOrderAwardDataList(): Reply<'logic/activity/GetWarOrderAwardDataList'>;
    ApiOpenTreasureAward(uniqueId: number, openAwardCount: number): Reply<'logic/activity/OpenTreasureAward'>;
    ApiReceiveGameActivityReward(
      uniqueId: number,
      awardIndex: number,
    ): Reply<'logic/activity/ReceiveGameActivityReward'>;
    ApiReceiveStrategyVoteData(): Reply<'logic/activity/ReceiveStrategyVoteData'>;
    ApiReceiveTreasureSurplusAward(uniqueId: number): Reply<'logic/activity/ReceiveTreasureSurplusAward'>;
    ApiReceiveWarOrderReward(
      arrWarOrderAwardDataList: records.WarOrderAwardData[],
    ): Reply<'logic/activity/ReceiveWarOrderReward'>;
    ApiRequestVoteStrategy(voteUin: number): Reply<'logic/activity/RequestVoteStrategy'>;
    ApiSaveWarOrderRecharge(): Reply<'logic/activity/SaveWarOrderRecharge'>;
    ApiStartLuckyWatch(awardIndex: number, watchTime: number): Reply<'logic/activity/StartLuckyWatch'>;
    ApiGetAllRankAwardDataList(): Field<'logic/award/GetAllRankAwardDataList'>;
    ApiGetHappyAwardDataList(): Reply<'logic/award/GetHappyAwardDataList'>;
    ApiGetMaintainAwardDataList(): Field<'logic/award/GetMaintainAwardDataList'>;
    ApiRequestGetAchieveAward(achieveId: number): Reply<'logic/award/RequestGetAchieveAward'>;
    ApiRequestGetAward(awardType: number, awardIndex: number): Reply<'logic/award/RequestGetAward'>;
    ApiRequestGetCdkAward(cdk: string): Reply<'logic/award/RequestGetCdkAward'>;
    ApiRequestGetDailyVipAward(): Reply<'logic/award/RequestGetDailyVipAward'>;
    ApiRequestGetHappyAward(): Reply<'logic/award/RequestGetHappyAward'>;
    ApiRequestGetMaintainAwardData(): Reply<'logic/award/RequestGetMaintainAwardData'>;
    ApiRequestGetRankAwardData(id: number): Reply<'logic/award/RequestGetRankAwardData'>;
    ApiRequestGetStarAward(
      mapType: number,
      chapterId: number,
      awardIndex: number,
    ): Reply<'logic/award/RequestGetStarAward'>;
    ApiRequestGetWishAward(
      wishAwardType: number,
      wishCount: number,
      freeWish: number,
    ): Reply<'logic/award/RequestGetWishAward'>;
    ApiResetHappyAwardDataList(): Reply<'logic/award/ResetHappyAwardDataList'>;
    ApiGetBattleAutoAwardDataList(mapId: number): Reply<'logic/battle/GetBattleAutoAwardDataList'>;
    ApiGetBattleRecordCardUniqueIdList(): Field<'logic/battle/GetBattleRecordCardUniqueIdList'>;
    ApiGetChapterBattleGridDataList(chapterId: number): Reply<'logic/battle/GetChapterBattleGridDataList'>;
    ApiReceiveBattleAutoAwardList(mapId: number, useCount: number): Reply<'logic/battle/ReceiveBattleAutoAwardList'>;
    ApiSaveBattleSelectCardDataList(
      mapId: number,
      arrBattleSelectCardDataList: records.CardData[],
    ): Reply<'logic/battle/SaveBattleSelectCardDataList'>;
    ApiSaveChapterBattleGridDataList(
      chapterId: number,
      surplusFireValue: number,
      arrBattleGridDataList: records.BattleGridData[],
      arrMoveGridDataList: Req<'logic/battle/SaveChapterBattleGridDataList'>['arrMoveGridDataList'],
    ): Reply<'logic/battle/SaveChapterBattleGridDataList'>;
    ApiSendBattleGameOver(
      uin: number,
      battleGameOverData: records.BattleGameOverData,
    ): Reply<'logic/battle/SendBattleGameOver'>;
    ApiCardAttrFresh(uniqueId: string, freshPropsId: number): Reply<'logic/card/CardAttrFresh'>;
    ApiCardAttrInherit(
      baseUniqueId: string,
      inheritUniqueId: string,
      attrIndex: number,
      inheritAttrIndex: number,
      inheritPropsId: number,
    ): Reply<'logic/card/CardAttrInherit'>;
    ApiCardCompose(
      cardId: number,
      spicesId: number,
      makeMaterial: number,
      makeCount: number,
    ): Reply<'logic/card/CardCompose'>;
    ApiCardLevelUp(cardId: number): Reply<'logic/card/CardLevelUp'>;
    ApiCardTransfer(uniqueId: string, costType: number): Reply<'logic/card/CardTransfer'>;
    ApiCardUpgrade(
      uniqueId: string,
      arrUniqueIds: string[],
      assistantId: number,
      costType: number,
      protectId: number,
    ): Reply<'logic/card/CardUpgrade'>;
    ApiLockCardData(uniqueId: string, lockValue: number): Reply<'logic/card/LockCardData'>;
    ApiGetCollectDataList(uin: number): Reply<'logic/collect/GetCollectDataList'>;
    ApiComposeCookery(
      cookeryId: number,
      arrCardUniqueIds: string[],
      costType: number,
    ): Reply<'logic/cookery/ComposeCookery'>;
    ApiUpgradeCookery(cookeryId: number): Reply<'logic/cookery/UpgradeCookery'>;
    ApiDecomposeEquipGem(
      arrUniqueIds: string[],
      arrDecomposeGems: records.PropData[],
    ): Reply<'logic/equip/DecomposeEquipGem'>;
    ApiDetachEquipGem(uniqueId: string, slotIndex: number, id: number): Reply<'logic/equip/DetachEquipGem'>;
    ApiGetEquipByUin(): Reply<'logic/equip/GetEquipByUin'>;
    ApiInlayEquipGem(uniqueId: string, gemId: number): Reply<'logic/equip/InlayEquipGem'>;
    ApiMakeEquip(equipID: number): Reply<'logic/equip/MakeEquip'>;
    ApiOpenEquipSlot(uniqueId: string, id: number): Reply<'logic/equip/OpenEquipSlot'>;
    ApiRequestExchangeEquipData(uniqueId: string): Reply<'logic/equip/RequestExchangeEquipData'>;
    ApiTrainEquipAttr(
      uniqueId: string,
      equipId: number,
      arrFixedAttrIdList: number[],
    ): Reply<'logic/equip/TrainEquipAttr'>;
    ApiUpgradeEquipGem(uniqueId: string, gemId: number): Reply<'logic/equip/UpgradeEquipGem'>;
    ApiWearEquip(uniqueId: string, status: number, pos: number): Reply<'logic/equip/WearEquip'>;
    ApiAddFriendData(roleUin: number, friendType: number, logicGroupId: number): Reply<'logic/friend/AddFriendData'>;
    ApiDeleteFriendData(friendUin: number): Reply<'logic/friend/DeleteFriendData'>;
    ApiSearchFriendData(): Reply<'logic/friend/SearchFriendData'>;
    ApiGetFusionCardDataList(): Field<'logic/fusion/GetFusionCardDataList'>;
    ApiResetFusionBattleData(): Reply<'logic/fusion/ResetFusionBattleData'>;
    ApiTransferFusionCardData(uniqueId: string): Reply<'logic/fusion/TransferFusionCardData'>;
    ApiUpgradeFusionCardData(uniqueId: string): Reply<'logic/fusion/UpgradeFusionCardData'>;
    ApiCheckBaseVerifyData(mapId: number, sureVerifyTime?: number): Reply<'logic/game/CheckBaseVerifyData'>;
    ApiGetChallengeBattleCardList(): Reply<'logic/game/GetChallengeBattleCardList'>;
    ApiGetChallengeSelectCardUidList(): Field<'logic/game/GetChallengeSelectCardUidList'>;
    ApiGetGuildExpeditionCardList(chapterId: number): Reply<'logic/game/GetGuildExpeditionCardList'>;
    ApiGetHuaWeiSignature(): Field<'logic/game/GetHuaWeiSignature'>;
    ApiGetInviteMarryData(): Field<'logic/game/GetInviteMarryData'>;
    ApiGetPhoneVerifyCode(): Reply<'logic/game/GetPhoneVerifyCode'>;
    ApiGetRoleTempDataList(): Field<'logic/game/GetRoleTempDataList'>;
    ApiGetSelectCardUidList(matchType: number): Field<'logic/game/GetSelectCardUidList'>;
    ApiInviteRoleJoinTeam(
      mapId: number,
      teamId: number,
      roleUin: number,
      desc: string,
    ): Reply<'logic/game/InviteRoleJoinTeam'>;
    ApiRecordBeginnerGuideData(
      guideProgress: number,
      beginnerIndex: number,
      beginnerName: string,
    ): Reply<'logic/game/RecordBeginnerGuideData'>;
    ApiRequestBindPhoneNumber(
      phoneNumber: string,
      verifyCode: string,
      deviceId: string,
      status: number,
    ): Reply<'logic/game/RequestBindPhoneNumber'>;
    ApiRequestDivorce(): Reply<'logic/game/RequestDivorce'>;
    ApiRequestLoadHistoryData(): Reply<'logic/game/RequestLoadHistoryData'>;
    ApiRequestMarryByUin(
      mateUin: number,
      weddingType: number,
      weddingNotice: string,
    ): Reply<'logic/game/RequestMarryByUin'>;
    ApiRequestSendSmsVerifyCode(phoneNumber: string): Reply<'logic/game/RequestSendSmsVerifyCode'>;
    ApiRequestVerifySmsCode(verifyCode: string, deviceId: string): Reply<'logic/game/RequestVerifySmsCode'>;
    ApiResetChallengeIndexData(): Reply<'logic/game/ResetChallengeIndexData'>;
    ApiSaveChallengeBattleCardList(
      surplusFireValue: number,
      arrBattleGridDataList: records.BattleGridData[],
    ): Reply<'logic/game/SaveChallengeBattleCardList'>;
    ApiSaveChallengeSelectCardUidList(
      arrBattleCardDataList: records.BattleSelectCardData[],
    ): Reply<'logic/game/SaveChallengeSelectCardUidList'>;
    ApiSaveGuildExpeditionCardList(
      chapterId: number,
      surplusFireValue: number,
      arrBattleGridDataList: records.BattleGridData[],
    ): Reply<'logic/game/SaveGuildExpeditionCardList'>;
    ApiSaveSelectCardUidList(
      matchType: number,
      arrSelectCardUidList: string[],
    ): Reply<'logic/game/SaveSelectCardUidList'>;
    ApiUpdateBeginnerGuideProgress(beginnerGuideProgress: number): Field<'logic/game/UpdateBeginnerGuideProgress'>;
    ApiUpdateDouYinAward(): Reply<'logic/game/UpdateDouYinAward'>;
    ApiUpdateInviteMarryData(
      roleUin: number,
      mateUin: number,
      marryStatus: number,
    ): Reply<'logic/game/UpdateInviteMarryData'>;
    ApiChangeGoddessBattleCard(goddessCardData: records.CardData): Reply<'logic/goddess/ChangeGoddessBattleCard'>;
    ApiGetGoddessCardDataList(): Field<'logic/goddess/GetGoddessCardDataList'>;
    ApiRefreshGoddessBattleCard(): Reply<'logic/goddess/RefreshGoddessBattleCard'>;
    ApiRoleSkillLevelUp(skillId: number): Reply<'logic/goddess/RoleSkillLevelUp'>;
    ApiSelectGoddessCardData(goddessCardData: records.CardData): Reply<'logic/goddess/SelectGoddessCardData'>;
    ApiUpdateGoddessCardData(): Reply<'logic/goddess/UpdateGoddessCardData'>;
    ApiAgreeJoinGuild(guildId: number): Reply<'logic/guild/AgreeJoinGuild'>;
    ApiApplyJoinGuild(guildId: number): Reply<'logic/guild/ApplyJoinGuild'>;
    ApiCreateGuild(guildData: records.GuildData): Reply<'logic/guild/CreateGuild'>;
    ApiDealWithGuildApply(
      roleUin: number,
      guildId: number,
      guildDealType: number,
    ): Reply<'logic/guild/DealWithGuildApply'>;
    ApiDeleteGuild(): Reply<'logic/guild/DeleteGuild'>;
    ApiDeleteGuildAwardData(id: number): Reply<'logic/guild/DeleteGuildAwardData'>;
    ApiExpelGuild(roleUin: number): Reply<'logic/guild/ExpelGuild'>;
    ApiGetGuildApplyList(guildId: number): Field<'logic/guild/GetGuildApplyList'>;
    ApiGetGuildAwardDataList(): Field<'logic/guild/GetGuildAwardDataList'>;
    ApiGetGuildExpeditionProgress(): Field<'logic/guild/GetGuildExpeditionProgress'>;
    ApiGetGuildLogList(guildId: number, start: number, stop: number): Reply<'logic/guild/GetGuildLogList'>;
    ApiGetGuildMemberRankList(guildId: number): Reply<'logic/guild/GetGuildMemberRankList'>;
    ApiGetGuildMonthRankDataList(guildId: number): Field<'logic/guild/GetGuildMonthRankDataList'>;
    ApiGetGuildRechargeDataList(
      guildId: number,
      beginTime: number,
      endTime: number,
    ): Field<'logic/guild/GetGuildRechargeDataList'>;
    ApiGetGuildSeasonRankDataList(): Field<'logic/guild/GetGuildSeasonRankDataList'>;
    ApiGetRankGuildBossList(uniqueId: number): Reply<'logic/guild/GetRankGuildBossList'>;
    ApiGetRankGuildDataList(): Field<'logic/guild/GetRankGuildDataList'>;
    ApiGetRankGuildTeamList(uniqueId: number): Field<'logic/guild/GetRankGuildTeamList'>;
    ApiGuildBuildingLevelUp(
      guildId: number,
      buildingId: number,
      propsCount: number,
    ): Reply<'logic/guild/GuildBuildingLevelUp'>;
    ApiInviteJoinGuild(guildId: number, roleUin: number): Reply<'logic/guild/InviteJoinGuild'>;
    ApiQuitGuild(): Reply<'logic/guild/QuitGuild'>;
    ApiReceiveGuildAwardData(id: number): Reply<'logic/guild/ReceiveGuildAwardData'>;
    ApiRefuseGuildInvite(): Reply<'logic/guild/RefuseGuildInvite'>;
    ApiRequestStartGuildBossBattle(): Field<'logic/guild/RequestStartGuildBossBattle'>;
    ApiSearchGuildDataByName(searchGuildName: string): Field<'logic/guild/SearchGuildDataByName'>;
    ApiTransferGuild(roleUin: number): Reply<'logic/guild/TransferGuild'>;
    ApiUpdateGuildBulletin(guildId: number, guildBulletin: string): Reply<'logic/guild/UpdateGuildBulletin'>;
    ApiUpdateGuildLimit(roleLevel: number, roleVipLevel: number): Reply<'logic/guild/UpdateGuildLimit'>;
    ApiUpdateGuildName(guildName: string): Reply<'logic/guild/UpdateGuildName'>;
    ApiUpdateMemberPost(roleUin: number, post: number): Reply<'logic/guild/UpdateMemberPost'>;
    ApiUpdateMemberRemark(roleUin: number, remark: string): Reply<'logic/guild/UpdateMemberRemark'>;
    ApiDeleteMailDataById(mailId: number): Reply<'logic/mail/DeleteMailDataById'>;
    ApiDeleteMailOutboxById(mailId: number): Reply<'logic/mail/DeleteMailOutboxById'>;
    ApiGetMailAffixById(mailId: number): Reply<'logic/mail/GetMailAffixById'>;
    ApiGetMailDataListByUin(uin: number): Field<'logic/mail/GetMailDataListByUin'>;
    ApiGetMailOutboxAffixById(mailId: number): Reply<'logic/mail/GetMailOutboxAffixById'>;
    ApiGetMailOutboxListByUin(uin: number): Field<'logic/mail/GetMailOutboxListByUin'>;
    ApiReadMailDataById(mailId: number): Reply<'logic/mail/ReadMailDataById'>;
    ApiReadMailOutboxById(mailId: number): Reply<'logic/mail/ReadMailOutboxById'>;
    ApiSendMailData(mailData: records.MailData): Reply<'logic/mail/SendMailData'>;
    ApiGetMapDataByUin(uin: number): Reply<'logic/map/GetMapDataByUin'>;
    ApiGetPetByUin(): Reply<'logic/pet/GetPetByUin'>;
    ApiOpenChest(chestId: number, useCount: number): Reply<'logic/prop/OpenChest'>;
    ApiOpenGift(giftId: number, useCount: number): Reply<'logic/prop/OpenGift'>;
    ApiOpenSelectChest(
      chestId: number,
      giftDataInfo: Req<'logic/prop/OpenSelectChest'>['giftDataInfo'],
    ): Reply<'logic/prop/OpenSelectChest'>;
    ApiRequestExchangePropData(propsId: number, exchangeCount: number): Reply<'logic/prop/RequestExchangePropData'>;
    ApiRequestSellPropData(propsId: number, sellCount: number): Reply<'logic/prop/RequestSellPropData'>;
    ApiRequestUsePropData(propsId: number, useCount: number): Reply<'logic/prop/RequestUsePropData'>;
    ApiGetActivityRankDataListByType(
      activityRankType: number,
      beginTime: number,
      endTime: number,
      rankCount: number,
    ): Field<'logic/rank/GetActivityRankDataListByType'>;
    ApiGetRankDataListByType(totalRankType: number): Field<'logic/rank/GetRankDataListByType'>;
    ApiGetWeeklyHotPointRankDataList(): Field<'logic/rank/GetWeeklyHotPointRankDataList'>;
    ApiBindRecallRoleData(bindUin: number): Reply<'logic/recall/BindRecallRoleData'>;
    ApiGetRecallRoleDataListByUin(): Field<'logic/recall/GetRecallRoleDataListByUin'>;
    ApiReceiveRecallAwardData(): Reply<'logic/recall/ReceiveRecallAwardData'>;
    ApiGetGameConsumeDataByTime(beginTime: number, endTime: number): Field<'logic/recharge/GetGameConsumeDataByTime'>;
    ApiGetRechargeDataListByTime(beginTime: number, endTime: number): Field<'logic/recharge/GetRechargeDataListByTime'>;
    ApiGetRechargeRecordListByTime(
      beginTime: number,
      endTime: number,
    ): Reply<'logic/recharge/GetRechargeRecordListByTime'>;
    ApiChangeRoleName(roleName: string): Reply<'logic/role/ChangeRoleName'>;
    ApiCheckGameDailyData(uin: number, updateTime: number): Reply<'logic/role/CheckGameDailyData'>;
    ApiGetLogicRoleDataByUin(): Reply<'logic/role/GetLogicRoleDataByUin'>;
    ApiGetRolePrivilegeDataList(): Field<'logic/role/GetRolePrivilegeDataList'>;
    ApiGetRoomRoleDataByUin(roleUin: number): Field<'logic/role/GetRoomRoleDataByUin'>;
    ApiRandomRoleName(): Field<'logic/role/RandomRoleName'>;
    ApiSearchRoleData(roleUin: number, searchName: string): Reply<'logic/role/SearchRoleData'>;
    ApiUseDailyPrivilege(privilegeType: number): Reply<'logic/role/UseDailyPrivilege'>;
    ApiBuyShopProp(shopTypeIndex: number, propIndex: number, buyCount: number): Reply<'logic/shop/BuyShopProp'>;
    ApiRequestBuyPassMapCount(mapType: number, buyCount: number): Reply<'logic/shop/RequestBuyPassMapCount'>;
    ApiGetTaskAward(taskId: number): Reply<'logic/task/GetTaskAward'>;
    ApiGetTaskByUin(uin: number): Field<'logic/task/GetTaskByUin'>;
    ApiRequestGetTaskAwardList(arrTaskIdList: number[]): Reply<'logic/task/RequestGetTaskAwardList'>;
    ApiAddAcquisitionData(): Reply<'logic/trade/AddAcquisitionData'>;
    ApiAddTradeGoodsData(tradeGoodsData: records.TradeGoodsData): Reply<'logic/trade/AddTradeGoodsData'>;
    ApiBuyTradeGoodsData(tradeGoodsData: records.TradeGoodsData): Reply<'logic/trade/BuyTradeGoodsData'>;
    ApiBuyTradePrivateCount(privateCount: number): Reply<'logic/trade/BuyTradePrivateCount'>;
    ApiCancelTradeGoodsData(uniqueId: string): Reply<'logic/trade/CancelTradeGoodsData'>;
    ApiDeleteAcquisitionData(): Reply<'logic/trade/DeleteAcquisitionData'>;
    ApiGetAcquisitionDataList(): Reply<'logic/trade/GetAcquisitionDataList'>;
    ApiGetFriendTradeDataList(): Field<'logic/trade/GetFriendTradeDataList'>;
    ApiGetPersonalShopByGroup(startIndex: number, endIndex: number): Field<'logic/trade/GetPersonalShopByGroup'>;
    ApiGetPersonalShopByUin(roleUin: number): Reply<'logic/trade/GetPersonalShopByUin'>;
    ApiGetTradeGoodsDataListByUin(
      roleUin: number,
      logicGroupId: number,
    ): Field<'logic/trade/GetTradeGoodsDataListByUin'>;
    ApiGetTradeLogListByUin(): Field<'logic/trade/GetTradeLogListByUin'>;
    ApiRenewPersonalShop(shopType: number): Reply<'logic/trade/RenewPersonalShop'>;
    ApiSearchTradeGoodsDataList(
      searchTradeGoods: records.SearchTradeGoods,
    ): Reply<'logic/trade/SearchTradeGoodsDataList'>;
    ApiSellAcquisitionGoods(): Reply<'logic/trade/SellAcquisitionGoods'>;
    ApiAutoTrainSkill(cardId: number): Reply<'logic/train/AutoTrainSkill'>;
    ApiCompleteTrain(cardId: number): Reply<'logic/train/CompleteTrain'>;
    ApiCostTrainTime(cardId: number): Reply<'logic/train/CostTrainTime'>;
    ApiReceiveTrainSkillAwardList(): Reply<'logic/train/ReceiveTrainSkillAwardList'>;
    ApiRequestVipTrainSkill(cardId: number): Reply<'logic/train/RequestVipTrainSkill'>;
    ApiUpgradeCardSkill(cardId: number, propsId: number): Reply<'logic/train/UpgradeCardSkill'>;
  };
  team: {
    ApiChangeMap(teamId: number, mapId: number): Reply<'team/battle/ChangeMap'>;
    ApiEnterTeamBattle(uin: number, teamId: number): Reply<'team/battle/EnterTeamBattle'>;
    ApiInviteTeam(): Reply<'team/battle/InviteTeam'>;
    ApiReportInitBattle(
      teamId: number,
      matchType: number,
      isInitBattle: boolean,
    ): Reply<'team/battle/ReportInitBattle'>;
    ApiStartTeamBattle(
      teamId: number,
      matchType: number,
      speedValue: number,
      maxSpeedValue: number,
      battlePlayerData: records.BattlePlayerData,
      distBattleCardData: Req<'team/battle/StartTeamBattle'>['distBattleCardData'],
    ): Reply<'team/battle/StartTeamBattle'>;
    ApiCancelTeamMatch(uin: number, matchType: number): Reply<'team/match/CancelTeamMatch'>;
    ApiGetTeamMatchStatus(matchType: number): Reply<'team/match/GetTeamMatchStatus'>;
  };
}
