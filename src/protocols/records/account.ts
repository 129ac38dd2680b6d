import { f, list, num, record, text, type ValueOf } from '../schema';

/** The address of a game server. `host` is a host name or a complete WebSocket address. */
export const ServerWsConfig = record(f('host', text), f('port', num));
export type ServerWsConfig = ValueOf<typeof ServerWsConfig>;

export const AccountData = record(f('accountId', text), f('accountName', text));
export type AccountData = ValueOf<typeof AccountData>;

/**
 * A server group in the list that an account gets from the hall server. Players choose one group; several of them can
 * be served by the same logic group.
 */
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

/** A server group as it is stored in the operator's back office. */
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

/** The values from which the signature of a call to the hall server is calculated, in this order. */
export const ValidateData = record(f('platformId', num), f('uin', num), f('time', num), f('accountId', text));
export type ValidateData = ValueOf<typeof ValidateData>;

export const NoticeData = record(f('title', text), f('items', list(text)));
export type NoticeData = ValueOf<typeof NoticeData>;

/** The player's settings, which the server stores as JSON text. Switches have numbers as names. */
export interface SetupData {
  music: number;
  sound: number;
  [setting: string]: number;
}
