import { f, list, num, opt, record, text, type ValueOf } from '../schema';
import { RoomRoleData } from './room';

/** `sirdarId` is the role's figure (ROLE_GANDER_TYPE), and `validTime` the end of its punishment. */
export const RoleData = record(
  f('uin', num),
  f('groupId', num),
  f('platformId', num),
  f('sirdarId', num),
  f('roleName', text),
  f('accountId', text),
  f('channel', text),
  f('punishMethod', num),
  f('punishOrigin', num),
  f('punishComment', text),
  f('validTime', num),
  f('phoneNumber', text),
  f('bindPhoneTime', num),
  f('buildTime', num),
  f('lastLoginTime', num),
  f('lastLoginIp', text),
  f('cumulativeOnlineTime', num),
  f('cumulativeOfflineTime', num),
  f('lastLogoutTime', num),
  f('totalOnlineTime', num),
  f('deviceToken', text),
  f('deviceId', text),
  f('promoterUin', num),
  f('dealTime', num),
  f('dealStatus', num),
);
export type RoleData = ValueOf<typeof RoleData>;

/** The value of one of the role's counters. */
export const RoleBaseValue = record(f('value', num));
export type RoleBaseValue = ValueOf<typeof RoleBaseValue>;

/** How far the skill of a kind of card is trained. `trainType` is TRAINED_PAST_TOP if it ends at `endTime`. */
export const TrainSkillData = record(
  f('cardId', num),
  f('trainType', num),
  f('skillPoint', num),
  f('endTime', num),
  f('exp', num),
);
export type TrainSkillData = ValueOf<typeof TrainSkillData>;

export const RoleSkillData = record(
  f('uin', num),
  f('skillId', num),
  f('skillLevel', num),
  f('skillProgress1', num),
  f('skillProgress2', num),
  f('skillProgress3', num),
);
export type RoleSkillData = ValueOf<typeof RoleSkillData>;

export const FriendData = record(
  f('friendUin', num),
  f('friendType', num),
  f('friendName', text),
  f('friendLevel', num),
  f('friendVipLevel', num),
  f('friendSirdarId', num),
);
export type FriendData = ValueOf<typeof FriendData>;

/** `privilegeTime` is the moment at which the privilege ends. In the tables it is how long it lasts. */
export const RolePrivilegeData = record(f('privilegeType', num), f('value', num), f('privilegeTime', num));
export type RolePrivilegeData = ValueOf<typeof RolePrivilegeData>;

/** A change of one role counter. */
export const DeltaRoleBaseData = record(f('uin', num), f('baseId', num), f('type', num), f('value', num));
export type DeltaRoleBaseData = ValueOf<typeof DeltaRoleBaseData>;

export const PrivilegePropInfo = record(f('propID', text));
export type PrivilegePropInfo = ValueOf<typeof PrivilegePropInfo>;

export const InviteMarryData = record(
  f('uin', num),
  f('roleName', text),
  f('mateUin', num),
  f('mateRoleName', text),
  f('weddingType', num),
  f('weddingNotice', text),
  f('marryStatus', num),
);
export type InviteMarryData = ValueOf<typeof InviteMarryData>;

/** One place in a ranking. The optional fields are only used by some rankings. */
export const RankData = record(
  f('uin', num),
  f('name', text),
  f('level', num),
  f('vip', num),
  f('sirdarId', num),
  f('equipIds', list(num)),
  f('logicGroupId', num),
  f('rankType', num),
  f('rankIndex', num),
  f('value', num),
  opt('chapterId', num),
  opt('passTime', num),
  opt('mateUin', num),
  opt('arrRoomRoleDataList', list(RoomRoleData)),
);
export type RankData = ValueOf<typeof RankData>;

/** An award from a ranking that has ended. `awardData` is JSON text. */
export const RankAwardData = record(
  f('id', num),
  f('status', num),
  f('statDate', text),
  f('awardDesc', text),
  f('awardData', text),
);
export type RankAwardData = ValueOf<typeof RankAwardData>;
