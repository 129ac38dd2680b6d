import { f, list, num, record, text, type ValueOf } from '../schema';

/** Where a game server listens: a host name, or a whole WebSocket address. */
export const ServerWsConfig = record(f('host', text), f('port', num));
export type ServerWsConfig = ValueOf<typeof ServerWsConfig>;

export const AccountData = record(f('accountId', text), f('accountName', text));
export type AccountData = ValueOf<typeof AccountData>;

/** A server group as the hall offers it to one account. */
export const RoleGroupData = record(
  f('groupId', num),
  f('groupName', text),
  f('logicGroupId', num),
  f('openTime', num),
  f('loginTime', num),
  f('default', num),
  f('white', num),
  f('maintainStartTime', num),
  f('maintainCompleteTime', num),
);
export type RoleGroupData = ValueOf<typeof RoleGroupData>;

/** A server group as the back office keeps it. */
export const GameGroupData = record(
  f('gameId', num),
  f('platformId', num),
  f('areaId', num),
  f('groupId', num),
  f('groupName', text),
  f('openTime', num),
  f('mergeTime', num),
  f('maintainStartTime', num),
  f('maintainCompleteTime', num),
  f('logicGroupId', num),
  f('status', num),
  f('updateTime', num),
  f('createTime', num),
);
export type GameGroupData = ValueOf<typeof GameGroupData>;

export const WxSessionInfo = record(f('openid', text), f('session_key', text), f('errcode', num));
export type WxSessionInfo = ValueOf<typeof WxSessionInfo>;

/** What the signature of a signed hall call covers, in this order. */
export const ValidateData = record(f('platformId', num), f('uin', num), f('time', num), f('accountId', text));
export type ValidateData = ValueOf<typeof ValidateData>;

export const NoticeData = record(f('title', text), f('items', list(text)));
export type NoticeData = ValueOf<typeof NoticeData>;

/** The player's settings, stored on the server as JSON text; the switches have numbers for names. */
export interface SetupData {
  music: number;
  sound: number;
  [setting: string]: number;
}
