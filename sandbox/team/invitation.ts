/*
 * Brings players together in open teams, with invitations going both ways. A player's call either
 * sends a notice to a connected player or puts an invented one, a resident, straight into the
 * team, at times after a delay. In the other direction a resident founds a team, invites a player
 * by the same notice and gives up after a while. Delayed steps look at the lobby again when they
 * run, since teams may have changed in the meantime.
 */
import { analysesGuildConfig } from '../../src/config/analysesGuildConfig';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_TYPE, MESSAGE_TYPE, TEAM_LIMIT } from '../../src/define';
import { hasBlocked } from '../logic/friend';
import { guildOf } from '../logic/guild/state';
import { teamRefusal } from '../logic/modes';
import type { Player } from '../Player';
import { serve } from '../serve';
import { helper } from './Bot';
import { lobbyOf } from './lobby';

const { SUCCESS, PLAYER_IS_OFFLINE, TEAM_NOT_EXIST, TEAM_FULL, TEAM_IN_TEAM } = GAME_CODE;
/**
 * Counts UTF-16 units of the string, not words.
 */
const MAX_WORDS = 200;
const FIRST_MAP = 10101;
/**
 * The invitation text in hostTeam promises half a minute, so the two must change together.
 */
const PATIENCE_MS = 30_000;
const HEAD_START_MS = 15_000;

serve('logic/game/InviteRoleJoinTeam', ({ mapId, teamId, roleUin, desc }, player) => {
  const invited = player.world.accounts.findPlayer(roleUin);
  // This comes before the connection check, because a resident is brought along without needing a
  // connection.
  if (invited?.isInvented) return askResident(player, invited, mapId);
  // Covers an unknown uin as well as a known player who is not connected.
  if (!invited?.connections.comm) return PLAYER_IS_OFFLINE;
  invite(player, invited, { mapId, teamId, desc });
  return SUCCESS;
});

/** A resident joins at once. He only waits if a guild's team could still get real members who are online. */
function askResident(player: Player, resident: Player, mapId: number): GAME_CODE {
  const { world } = player;
  const isMate = (other: Player) => other !== player && guildOf(other) === guildOf(player);
  const givesWay = analysesGuildConfig.getGuildTeamInfoByMapId(mapId) && world.online('comm').some(isMate);
  if (!givesWay) return bringAlong(player, resident);
  const team = lobbyOf(world).teamOf(player);
  // The player was told SUCCESS already, so a refusal after the wait reaches nobody. If he has
  // changed teams within the 15 seconds, the resident stays away.
  world.after(HEAD_START_MS, () => lobbyOf(world).teamOf(player) === team && bringAlong(player, resident));
  return SUCCESS;
}

function bringAlong(player: Player, resident: Player): GAME_CODE {
  const lobby = lobbyOf(player.world);
  // Searches open teams only, so a player in a match gets TEAM_NOT_EXIST.
  const team = lobby.open.find(({ players }) => players.includes(player));
  if (!team?.isOpen) return TEAM_NOT_EXIST;
  if (team.players.length >= TEAM_LIMIT.MAX_PLAYER_COUNT_DEFAULT_LIMIT) return TEAM_FULL;
  if (lobby.teamOf(resident)) return TEAM_IN_TEAM;
  // Judged by the team's own map, which may differ from the one named in the invitation.
  const refusal = teamRefusal(resident, team.data.mapId, team.players);
  if (refusal) return refusal;
  team.add(resident, { bot: helper(resident) });
  lobby.publish(team);
  return SUCCESS;
}

function invite(host: Player, guest: Player, { desc, ...team }: { mapId: number; teamId: number; desc: string }): void {
  // The host is not told: his call still ends with SUCCESS.
  if (hasBlocked(guest, host)) return;
  guest.push('comm/notify/NotifyInviteData', {
    systemMessageData: {
      messageType: MESSAGE_TYPE.TEAM_INVITE,
      message: '',
      desc: desc.slice(0, MAX_WORDS),
      ...team,
      inviteUin: host.uin,
      roleName: host.role.roleName,
    },
  });
}

/** A resident opens a team on the first stage and waits a while for the player. False if he is in a team already. */
export function hostTeam(resident: Player, guest: Player): boolean {
  const lobby = lobbyOf(resident.world);
  // Gives false if the resident has a team and null if no id is free; both end in false below.
  const team = !lobby.teamOf(resident) && lobby.create(MATCH_TYPE.NONE, FIRST_MAP);
  if (!team) return false;
  team.add(resident, { bot: helper(resident) });
  lobby.publish(team);
  invite(resident, guest, {
    mapId: FIRST_MAP,
    teamId: team.teamId,
    desc: `${resident.role.roleName}邀请你一起守城，等你半分钟。`,
  });
  resident.world.after(PATIENCE_MS, () => {
    // The timer is not cancelled, and `leave` acts on whatever team he is in by then. This check
    // ties it to the team made here.
    if (team.isCaptain(resident)) lobby.leave(resident, BATTLE_RESULT_TYPE.NONE);
  });
  return true;
}
