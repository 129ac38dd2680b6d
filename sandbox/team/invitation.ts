import { GAME_CODE, MESSAGE_TYPE, TEAM_LIMIT } from '../../src/define';
import type { Player } from '../Player';
import { serve } from '../serve';
import { helper } from './Bot';
import { lobbyOf } from './lobby';

const { SUCCESS, PLAYER_IS_OFFLINE, TEAM_NOT_EXIST, TEAM_FULL, TEAM_IN_TEAM } = GAME_CODE;
const MAX_WORDS = 200;

serve('logic/game/InviteRoleJoinTeam', ({ mapId, teamId, roleUin, desc }, player) => {
  const invited = player.world.accounts.findPlayer(roleUin);
  // The town's own residents have nothing better to do: they come at once.
  if (invited?.isInvented) return bringAlong(player, invited);
  if (!invited?.connections.comm) return PLAYER_IS_OFFLINE;
  invited.push('comm/notify/NotifyInviteData', {
    systemMessageData: {
      messageType: MESSAGE_TYPE.TEAM_INVITE,
      message: '',
      desc: desc.slice(0, MAX_WORDS),
      mapId,
      teamId,
      inviteUin: player.uin,
      roleName: player.role.roleName,
    },
  });
  return SUCCESS;
});

function bringAlong(player: Player, resident: Player): GAME_CODE {
  const lobby = lobbyOf(player.world);
  const team = lobby.open.find(({ players }) => players.includes(player));
  if (!team?.isOpen) return TEAM_NOT_EXIST;
  if (team.players.length >= TEAM_LIMIT.MAX_PLAYER_COUNT_DEFAULT_LIMIT) return TEAM_FULL;
  if (lobby.teamOf(resident)) return TEAM_IN_TEAM;
  team.add(resident, { bot: helper(resident) });
  lobby.publish(team);
  return SUCCESS;
}
