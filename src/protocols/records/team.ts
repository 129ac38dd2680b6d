import { bool, f, list, num, opt, record, text, type ValueOf } from '../schema';

/** One member of a team. `finished` of `total` files of the battle are loaded. */
export const TeamStatusData = record(
  f('uin', num),
  f('name', text),
  f('level', num),
  f('equipIds', list(num)),
  f('logicGroupId', num),
  f('isCaptain', bool),
  f('isStartBattle', bool),
  f('status', num),
  f('campGroup', num),
  f('pvpLevel', num),
  f('battleResultType', num),
  f('finished', num),
  f('total', num),
);
export type TeamStatusData = ValueOf<typeof TeamStatusData>;

export const TeamData = record(
  f('teamId', num),
  f('matchType', num),
  f('status', num),
  f('mapId', num),
  f('captainUin', num),
  f('captainName', text),
  f('playerCount', num),
  f('speedValue', num),
  f('maxSpeedValue', num),
  f('arrTeamStatusList', list(TeamStatusData)),
  opt('guildId', num),
);
export type TeamData = ValueOf<typeof TeamData>;

export const RoleMatchData = record(
  f('logicGroupId', num),
  f('uin', num),
  f('level', num),
  f('vip', num),
  f('name', text),
  f('pvpLevel', num),
  f('equipIds', list(num)),
  f('mapId', num),
  f('matchTime', num),
  f('weight', num),
  f('robot', num),
);
export type RoleMatchData = ValueOf<typeof RoleMatchData>;

/** A player's action in a team battle. All clients carry it out in the same turn. */
export const SynchroBattleData = record(f('type', num), f('uin', num), f('id', num), f('x', num), f('y', num));
export type SynchroBattleData = ValueOf<typeof SynchroBattleData>;
