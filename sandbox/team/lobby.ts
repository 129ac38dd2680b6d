/** The team server: who is in which team, and what its members may do. */
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_TYPE, MAX_TEAM_ID, TEAM_LIMIT } from '../../src/define';
import { bindTo } from '../accounts';
import { live } from '../kept';
import { companionOn, teamRefusal } from '../logic/modes';
import type { Player } from '../Player';
import { onLeave, serve, serveAnyone } from '../serve';
import type { World } from '../World';
import { helper } from './Bot';
import { MatchQueue } from './MatchQueue';
import { Team } from './Team';

const { SUCCESS, INVALID_PARAM, TEAM_IN_TEAM } = GAME_CODE;
const { TEAM_NOT_EXIST, TEAM_FULL, TEAM_TOTAL_IS_FULL, TEAM_IS_GAME_PLAYING, TEAM_NOT_CAPTAIN, TEAM_NOT_IN_TEAM } =
  GAME_CODE;

/** The lowest and highest ids by kind of team. */
const ID_RANGES: Partial<Record<MATCH_TYPE, [number, number]>> = {
  [MATCH_TYPE.NONE]: [1, MAX_TEAM_ID.COMMON_TEAM_COUNT],
  [MATCH_TYPE.FOUR_PASS]: [MAX_TEAM_ID.COMMON_TEAM_COUNT + 1, MAX_TEAM_ID.FOUR_PASS_TEAM_COUNT],
  [MATCH_TYPE.SINGLE_MATCH]: [MAX_TEAM_ID.FOUR_PASS_TEAM_COUNT + 1, MAX_TEAM_ID.SINGLE_MATCH_TEAM_COUNT],
  [MATCH_TYPE.DOUBLE_MATCH]: [MAX_TEAM_ID.SINGLE_MATCH_TEAM_COUNT + 1, MAX_TEAM_ID.DOUBLE_MATCH_TIME_COUNT],
};

/**
 * Holds the teams of one world by id. Membership is stored only in each team's `players`, so
 * finding a player's team means searching them all. That search returns the first hit, so callers
 * must keep a player from being in two teams: they make him leave the old one or refuse him.
 */
export class Lobby {
  readonly queue: MatchQueue;
  private readonly teams = new Map<number, Team>();

  constructor(private readonly world: World) {
    this.queue = new MatchQueue(world, (matchType) => this.count(matchType));
  }

  /** The teams that players may see and join. */
  get open(): Team[] {
    return [...this.teams.values()].filter((team) => team.matchType === MATCH_TYPE.NONE);
  }

  count(matchType: number): number {
    return [...this.teams.values()].filter((team) => team.matchType === matchType).length;
  }

  find(teamId: number): Team | undefined {
    return this.teams.get(teamId);
  }

  teamOf(player: Player): Team | undefined {
    // Includes teams in matches, unlike a search through `open`.
    return [...this.teams.values()].find((team) => team.players.includes(player));
  }

  /** Makes an empty team; null when all ids are taken. */
  create(matchType: MATCH_TYPE, mapId: number): Team | null {
    // A kind without a range gets [0, -1]: the search stops at 0, which is above -1, so no team is
    // made.
    const [first, last] = ID_RANGES[matchType] ?? [0, -1];
    let teamId = first;
    // Takes the lowest free id. With 1, 2 and 4 in use the new team gets 3, so ids of deleted
    // teams come back into use.
    while (this.teams.has(teamId)) teamId++;
    if (teamId > last) return null;
    // The callback lets a team announce its own changes without knowing the lobby.
    const team = new Team(this.world, teamId, matchType, mapId, (changed, except) => this.publish(changed, except));
    this.teams.set(teamId, team);
    return team;
  }

  leave(player: Player, battleResultType: number): void {
    const team = this.teamOf(player);
    if (!team) return;
    // Must come before the length is read, which decides whether the team lives on or is deleted.
    team.remove(player, battleResultType);
    if (team.players.length) this.publish(team, player);
    else {
      this.teams.delete(team.teamId);
      // Everybody online on the team server is told, whatever the kind of team, while updates of a
      // match go to its players only.
      this.world.push(this.world.online('team'), 'team/notify/NotifyDeleteTeamById', { teamId: team.teamId });
    }
    if (team.matchType !== MATCH_TYPE.NONE) this.queue.leave(player, team.matchType);
  }

  publish(team: Team, except?: Player): void {
    const { data, teamId } = team;
    // Only the players of a match are told about it.
    const readers = data.matchType === MATCH_TYPE.NONE ? this.world.online('team') : team.players;
    this.world.push(
      readers.filter((reader) => reader !== except),
      'team/notify/NotifyUpdateTeamData',
      { teamData: data, teamId },
    );
  }
}

/**
 * The teams live in the Lobby object, so callers count on getting the same one for a world at
 * every call.
 */
export const lobbyOf = live((world: World) => new Lobby(world));

/** The team that a call is about, if its player is in it. */
export function teamOf(player: Player, { teamId }: { teamId: number }): Team | undefined {
  const team = lobbyOf(player.world).find(teamId);
  // An unknown id and a team of other players look the same to the caller: undefined.
  return team?.players.includes(player) ? team : undefined;
}

serveAnyone('team/EnterTeam', bindTo('team'));
serveAnyone('team/TeamBind', bindTo('team'));

serve('team/battle/GetTeamDataList', (_request, player) => ({
  code: SUCCESS,
  arrTeamDataList: lobbyOf(player.world)
    .open.slice(0, TEAM_LIMIT.MAX_GET_TEAM_COUNT)
    .map((team) => team.data),
}));

/** Without a team's id, the player founds a team of his own. */
serve('team/battle/JoinTeam', ({ teamId, mapId }, player, later) => {
  const lobby = lobbyOf(player.world);
  // Only open teams are searched, so the id of a match gives TEAM_NOT_EXIST.
  const wanted = lobby.open.find((team) => team.teamId === teamId);
  if (teamId && !wanted) return TEAM_NOT_EXIST;
  if (wanted?.players.includes(player)) return TEAM_IN_TEAM;
  if (wanted && !wanted.isOpen) return TEAM_IS_GAME_PLAYING;
  if (wanted && wanted.players.length >= TEAM_LIMIT.MAX_PLAYER_COUNT_DEFAULT_LIMIT) return TEAM_FULL;
  // All refusals that depend on the player or the wanted team come before `leave`, so a refused
  // player keeps his old team.
  const refusal = teamRefusal(player, wanted?.data.mapId ?? mapId, wanted?.players);
  if (refusal) return refusal;
  // Leaving first keeps him out of two teams and can free an id: if he was alone in team 1, that
  // team is deleted and a newly founded one gets id 1 again.
  lobby.leave(player, BATTLE_RESULT_TYPE.NONE);
  const team = wanted ?? lobby.create(MATCH_TYPE.NONE, mapId);
  if (!team) return TEAM_TOTAL_IS_FULL;
  team.add(player);
  // Only a founder gets a companion; whoever joins an existing team comes alone.
  const companion = wanted ? undefined : companionOn(mapId, player);
  if (companion && !lobby.teamOf(companion)) team.add(companion, { bot: helper(companion) });
  // `gather` takes players from the queue without asking whether they have a team, so a waiting
  // player must be taken out here.
  lobby.queue.leave(player);
  later(() => lobby.publish(team));
  return { code: SUCCESS, teamData: team.data };
});

serve('team/battle/ChangeMap', ({ mapId, ...named }, player, later) => {
  const team = teamOf(player, named);
  if (!team) return TEAM_NOT_EXIST;
  if (!team.isOpen) return TEAM_IS_GAME_PLAYING;
  const { players } = team;
  // Each member is judged against those before him, as if they joined one by one: with three
  // players the lists are empty, then the first, then the first two. The first refusal found is
  // the answer for all.
  const refusal = players.map((member, i) => teamRefusal(member, mapId, players.slice(0, i))).find(Boolean);
  if (refusal) return refusal;
  later(() => team.changeMap(mapId));
  return SUCCESS;
});

serve('team/battle/KickTeam', ({ kickUin, teamId }, player, later) => {
  const team = lobbyOf(player.world).find(teamId);
  if (!team) return TEAM_NOT_EXIST;
  if (!team.isCaptain(player)) return TEAM_NOT_CAPTAIN;
  // The captain can't kick himself; his own uin gives TEAM_NOT_IN_TEAM.
  const kicked = team.players.find(({ uin }) => uin === kickUin && uin !== player.uin);
  if (!kicked) return TEAM_NOT_IN_TEAM;
  later(() => lobbyOf(player.world).leave(kicked, BATTLE_RESULT_TYPE.NONE));
  return SUCCESS;
});

serve('team/battle/LeaveTeam', ({ battleResultType, ...named }, player, later) => {
  // Only checks that the named team is his; `leave` finds the team again by the player.
  if (!teamOf(player, named)) return TEAM_NOT_IN_TEAM;
  if (!(battleResultType in BATTLE_RESULT_TYPE)) return INVALID_PARAM;
  later(() => lobbyOf(player.world).leave(player, battleResultType));
  return SUCCESS;
});

onLeave('team', (player) => {
  // With this option a player keeps both his team and his place in the queue.
  if (player.world.options.keepsTeams) return;
  const lobby = lobbyOf(player.world);
  lobby.leave(player, BATTLE_RESULT_TYPE.EXCEPTION);
  lobby.queue.leave(player);
});
