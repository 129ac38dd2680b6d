/*
 * Records with which the room calls and messages describe players in the town, their movement and
 * how many are on each line. No field sets an id, so each is sent under its position from 0:
 * insert or reorder one and the later numbers shift.
 */
import { f, list, num, record, text, type ValueOf } from '../schema';

/** A player in the town. `channelId` is the line of the town, `sirdarId` the player's figure (ROLE_GANDER_TYPE). */
export const RoomRoleData = record(
  f('uin', num),
  f('level', num),
  f('vip', num),
  f('equipIds', list(num)),
  f('positionX', num),
  f('positionY', num),
  f('direction', num),
  f('channelId', num),
  f('name', text),
  f('sirdarId', num),
  f('petId', num),
  f('guildId', num),
  f('guildName', text),
  f('accountId', text),
);
export type RoomRoleData = ValueOf<typeof RoomRoleData>;

export const EntityStateData = record(f('positionX', num), f('positionY', num), f('direction', num));
export type EntityStateData = ValueOf<typeof EntityStateData>;

/**
 * Adds the `uin` that EntityStateData lacks, since a list has no keys to tell the states apart.
 */
export const RoleEntityState = record(f('uin', num), f('entityStateData', EntityStateData));
export type RoleEntityState = ValueOf<typeof RoleEntityState>;

export const ChannelRoleCount = record(f('channelId', num), f('roleCount', num));
export type ChannelRoleCount = ValueOf<typeof ChannelRoleCount>;
