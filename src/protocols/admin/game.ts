/*
 * Declares calls that list and change game settings, grouped by subject: activities, gift codes,
 * databases, server groups, platforms and servers. Each entry gives api a number, the request's
 * fields and the reply's fields, and holds no logic of its own. The record types passed in serve
 * both directions, so a change to one alters the requests that send it as well as the replies that
 * return it. The table is merged with the calls of the other back office tables and of the client
 * when the whole protocol is built, and the nesting of its keys is part of what is handed over
 * there.
 */
import { code } from '../fields';
import {
  FullGroupBuyOpenData,
  GameActivityData,
  GameGroupData,
  MaintainAwardData,
  OpenGroupActivityData,
  StrategyVoteData,
  SystemPrivilegeData,
  TreasureAwardOpenData,
  WarOrderOpenData,
} from '../records';
import { any, api, f, list, num, opt, orNull, text } from '../schema';
import {
  CdkAwardInfo,
  GameDatabaseOption,
  GameGroupDoubleData,
  GamePlatform,
  GameRoleGiftData,
  GameServerOption,
} from './records';

/**
 * Every reply requires code and marks its other fields as optional, so a caller must expect a
 * reply with nothing but a code. Single records may also be null, except gamePlatform, which may
 * only be left out. Updates that take an optType answer with the code alone, while the other
 * updates can return the record. Check what a call selects by, since it varies: most lists take a
 * numeric platformId, two activity lists take platform as text, and GetGamePlatformById takes
 * gameId and platform rather than an id. Elements of arrCdkAwardDataList are any(), so their shape
 * is not described here.
 */
export const game = {
  activity: {
    DeleteGameActivityData: api(22, [f('id', num)], [code]),
    DeleteOpenGroupActivityData: api(23, [f('id', num)], [code, opt('id', num)]),
    GetFullGroupBuyOpenDataList: api(
      504,
      [f('platformId', num)],
      [code, opt('arrFullGroupBuyOpenDataList', list(FullGroupBuyOpenData))],
    ),
    GetGameActivityDataList: api(
      24,
      [f('platform', text)],
      [code, opt('arrGameActivityDataList', list(GameActivityData))],
    ),
    GetOpenGroupActivityDataList: api(
      25,
      [f('platform', text)],
      [code, opt('arrOpenGroupActivityDataList', list(OpenGroupActivityData))],
    ),
    GetStrategyVoteDataList: api(
      540,
      [f('platformId', num)],
      [code, opt('arrStrategyVoteDataList', list(StrategyVoteData))],
    ),
    GetTreasureAwardOpenDataList: api(
      500,
      [f('platformId', num)],
      [code, opt('arrTreasureAwardOpenDataList', list(TreasureAwardOpenData))],
    ),
    GetWarOrderOpenDataList: api(
      488,
      [f('platformId', num), f('beginTime', num), f('endTime', num)],
      [code, opt('arrWarOrderOpenDataList', list(WarOrderOpenData))],
    ),
    UpdateFullGroupBuyOpenData: api(505, [f('optType', num), f('fullGroupBuyOpenData', FullGroupBuyOpenData)], [code]),
    UpdateGameActivityData: api(
      26,
      [f('gameActivityData', GameActivityData)],
      [code, opt('gameActivityData', orNull(GameActivityData))],
    ),
    UpdateOpenGroupActivityData: api(
      27,
      [f('openGroupActivityData', OpenGroupActivityData)],
      [code, opt('openGroupActivityData', orNull(OpenGroupActivityData))],
    ),
    UpdateStrategyVoteData: api(541, [f('optType', num), f('strategyVoteData', StrategyVoteData)], [code]),
    UpdateTreasureAwardOpenData: api(
      501,
      [f('optType', num), f('treasureAwardOpenData', TreasureAwardOpenData)],
      [code],
    ),
    UpdateWarOrderOpenData: api(489, [f('optType', num), f('warOrderOpenData', WarOrderOpenData)], [code]),
  },
  cdk: {
    AddCdkAwardInfoById: api(28, [f('cdkAwardInfo', CdkAwardInfo)], [code, opt('cdkAwardInfo', orNull(CdkAwardInfo))]),
    GetCdkAwardDataById: api(29, [f('cdkId', num)], [code, opt('arrCdkAwardDataList', list(any()))]),
    GetCdkAwardInfoListById: api(30, [f('platformId', num)], [code, opt('arrCdkAwardInfoList', list(CdkAwardInfo))]),
  },
  database: {
    AddGameDatabaseOption: api(
      31,
      [f('gameDatabaseOption', GameDatabaseOption)],
      [code, opt('gameDatabaseOption', orNull(GameDatabaseOption))],
    ),
    DeleteGameDatabaseOption: api(
      32,
      [f('gameDatabaseOption', GameDatabaseOption)],
      [code, opt('gameDatabaseOption', orNull(GameDatabaseOption))],
    ),
    GetGameDatabaseOptionList: api(
      33,
      [f('platformId', num)],
      [code, opt('arrGameDatabaseOptionList', list(GameDatabaseOption))],
    ),
    UpdateGameDatabaseOption: api(
      34,
      [f('gameDatabaseOption', GameDatabaseOption)],
      [code, opt('gameDatabaseOption', orNull(GameDatabaseOption))],
    ),
  },
  double: {
    AddGroupDoubleData: api(
      35,
      [f('gameGroupDoubleData', GameGroupDoubleData)],
      [code, opt('gameGroupDoubleData', orNull(GameGroupDoubleData))],
    ),
    DeleteGroupDoubleData: api(
      36,
      [f('gameGroupDoubleData', GameGroupDoubleData)],
      [code, opt('gameGroupDoubleData', orNull(GameGroupDoubleData))],
    ),
    GetAllGroupDoubleDataList: api(
      37,
      [f('platformId', num)],
      [code, opt('arrGameGroupDoubleDataList', list(GameGroupDoubleData))],
    ),
    UpdateGroupDoubleData: api(
      38,
      [f('gameGroupDoubleData', GameGroupDoubleData)],
      [code, opt('gameGroupDoubleData', orNull(GameGroupDoubleData))],
    ),
  },
  gift: {
    GetGameRoleGiftDataList: api(
      532,
      [f('platformId', num)],
      [code, opt('arrGameRoleGiftDataList', list(GameRoleGiftData))],
    ),
    UpdateGameRoleGiftData: api(
      533,
      [f('gameRoleGiftData', GameRoleGiftData)],
      [code, opt('gameRoleGiftData', orNull(GameRoleGiftData))],
    ),
  },
  group: {
    AddGameGroupData: api(39, [f('gameGroupData', GameGroupData)], [code, opt('gameGroupData', orNull(GameGroupData))]),
    AddMaintainAwardData: api(
      40,
      [f('maintainAwardData', MaintainAwardData)],
      [code, opt('maintainAwardData', orNull(MaintainAwardData))],
    ),
    DeleteGameGroupData: api(
      41,
      [f('platformId', num), f('groupId', num)],
      [code, opt('platformId', num), opt('groupId', num)],
    ),
    DeleteMaintainAwardData: api(42, [f('id', num)], [code, opt('maintainAwardData', orNull(MaintainAwardData))]),
    GetGameGroupDataList: api(43, [f('platformId', num)], [code, opt('arrGameGroupDataList', list(GameGroupData))]),
    GetMaintainAwardDataListById: api(
      44,
      [f('platformId', num)],
      [code, opt('arrMaintainAwardDataList', list(MaintainAwardData))],
    ),
    UpdateGameGroupData: api(
      45,
      [f('gameGroupData', GameGroupData)],
      [code, opt('gameGroupData', orNull(GameGroupData))],
    ),
  },
  platform: {
    AddGamePlatform: api(46, [f('gamePlatform', GamePlatform)], [code, opt('gamePlatform', GamePlatform)]),
    DeleteGamePlatformById: api(47, [f('id', num)], [code]),
    GetGamePlatformById: api(48, [f('gameId', num), f('platform', text)], [code, opt('gamePlatform', GamePlatform)]),
    GetGamePlatformList: api(49, [f('status', num)], [code, opt('arrGamePlatformList', list(GamePlatform))]),
    GetGamePlatformListById: api(50, [f('gameId', num)], [code, opt('arrGamePlatformList', list(GamePlatform))]),
    UpdateGamePlatform: api(51, [f('gamePlatform', GamePlatform)], [code, opt('gamePlatform', GamePlatform)]),
  },
  privilege: {
    GetSystemPrivilegeDataList: api(
      509,
      [f('platformId', num)],
      [code, opt('arrSystemPrivilegeDataList', list(SystemPrivilegeData))],
    ),
    UpdateSystemPrivilegeData: api(510, [f('optType', num), f('systemPrivilegeData', SystemPrivilegeData)], [code]),
  },
  server: {
    AddGameServerOption: api(
      52,
      [f('gameServerOption', GameServerOption)],
      [code, opt('gameServerOption', orNull(GameServerOption))],
    ),
    DeleteGameServerOption: api(53, [f('platformId', num), f('serverId', text)], [code, opt('serverId', text)]),
    GetGameServerOptionList: api(
      54,
      [f('platformId', num)],
      [code, opt('arrGameServerOptionList', list(GameServerOption))],
    ),
    UpdateGameServerOption: api(
      55,
      [f('gameServerOption', GameServerOption)],
      [code, opt('gameServerOption', orNull(GameServerOption))],
    ),
  },
};
