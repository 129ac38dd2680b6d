/*
 * Describes the records that the back office's game calls send and receive. Each constant is a
 * schema for use at run time, and the type of the same name is derived from it, so one edit to the
 * field list changes both. Field names are the keys of the values, so renaming one, even an odd
 * one such as splitFiled, changes the data exchanged.
 */
import { f, num, record, text, type ValueOf } from '../schema';

/**
 * awardData is plain text to the schema, so nothing here checks how it is built up.
 */
export const CdkAwardInfo = record(
  f('cdkId', num),
  f('logicGroupId', num),
  f('platformId', num),
  f('beginTime', num),
  f('endTime', num),
  f('cdkType', num),
  f('cdkName', text),
  f('awardData', text),
  f('createTime', num),
  f('total', num),
  f('desc', text),
);
export type CdkAwardInfo = ValueOf<typeof CdkAwardInfo>;

export const GameDatabaseOption = record(
  f('id', num),
  f('platformId', num),
  f('serverType', text),
  f('databaseName', text),
  f('producer', num),
  f('splitFiled', text),
  f('splitTactic', num),
  f('defaultExpireTime', num),
  f('databaseType', text),
  f('host', text),
  f('port', num),
  f('connectionLimit', num),
  f('user', text),
  f('password', text),
  f('queueLimit', num),
);
export type GameDatabaseOption = ValueOf<typeof GameDatabaseOption>;

/**
 * Deleting one of these takes the whole record, just as adding and updating do, not only its id.
 */
export const GameGroupDoubleData = record(
  f('id', num),
  f('platformId', num),
  f('logicGroupId', num),
  f('beginTime', num),
  f('endTime', num),
  f('dailyIntervalTime', text),
  f('updateTime', num),
  f('doubleType', num),
  f('weeklyDayData', text),
);
export type GameGroupDoubleData = ValueOf<typeof GameGroupDoubleData>;

/**
 * The numbers given to f belong to the fields, not to the lines: gameGiftName stands fourth but
 * has 11, and beginTime after it has 3. The ten explicit numbers use 3 to 12 once each, so a new
 * field needs one that is still free.
 */
export const GameRoleGiftData = record(
  f('gameId', num),
  f('platformId', num),
  f('gameGiftId', text),
  f('gameGiftName', text, 11),
  f('beginTime', num, 3),
  f('endTime', num, 4),
  f('awardData', text, 5),
  f('totalReceiveCount', num, 6),
  f('createTime', num, 12),
  f('logicGroupId', num, 7),
  f('roleBaseId', num, 8),
  f('awardIndex', num, 9),
  f('gameGiftDesc', text, 10),
);
export type GameRoleGiftData = ValueOf<typeof GameRoleGiftData>;

/**
 * id and platformId are separate fields: DeleteGamePlatformById takes the id.
 */
export const GamePlatform = record(
  f('id', num),
  f('gameId', num),
  f('platformName', text),
  f('platform', text),
  f('rate', num),
  f('areaId', num),
  f('areaName', text),
  f('address', text),
  f('companyName', text),
  f('platformId', num),
  f('loginKey', text),
  f('payKey', text),
  f('secKey', text),
  f('apiKey', text),
  f('cdnUrl', text),
  f('enterUrl', text),
  f('forumUrl', text),
  f('payUrl', text),
  f('locationUrl', text),
  f('version', text),
  f('status', num),
  f('created', num),
  f('maintain', text),
);
export type GamePlatform = ValueOf<typeof GamePlatform>;

/**
 * json, debugBuffer and master are numbers here, not booleans.
 */
export const GameServerOption = record(
  f('gameId', num),
  f('platformId', num),
  f('serverId', text),
  f('clientIp', text),
  f('host', text),
  f('type', text),
  f('port', num),
  f('json', num),
  f('maxConnection', num),
  f('debugBuffer', num),
  f('master', num),
  f('connServerTypeList', text),
  f('serverType', text),
  f('logLevel', num),
  f('channelCount', num),
  f('status', num),
  f('logicGroupIdList', text),
  f('sceneMapId', num),
);
export type GameServerOption = ValueOf<typeof GameServerOption>;
