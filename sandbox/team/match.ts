/** Matches: players queue up, and whoever waits for the same thing plays together. */
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_CAMP_GROUP, MATCH_TYPE } from '../../src/define';
import { crowdOf } from '../crowd';
import { DEMO_ACCOUNTS } from '../demoAccounts';
import { live } from '../kept';
import { serve } from '../serve';
import type { World } from '../World';
import { helper, silentOpponent } from './Bot';
import { lobbyOf } from './lobby';
import type { Waiting } from './MatchQueue';
import type { Team } from './Team';

const { SUCCESS, INVALID_PARAM, TEAM_IN_TEAM } = GAME_CODE;

const ARENA = 30103;

interface Kind {
  size: number;
  /** The map, where players can't choose one. */
  mapId?: number;
  /** After so long, invented players take the free places. */
  patienceMs?: number;
}

const KINDS: Partial<Record<number, Kind>> = {
  [MATCH_TYPE.FOUR_PASS]: { size: 4, patienceMs: 5000 },
  // Long enough to go to a second window and queue there too.
  [MATCH_TYPE.SINGLE_MATCH]: { size: 2, mapId: ARENA, patienceMs: 10_000 },
  [MATCH_TYPE.DOUBLE_MATCH]: { size: 4, mapId: ARENA },
};

/** The practice dummy's number. Clients take numbers up to 10000 for figures that are no players. */
const DUMMY_UIN = 9999;

const dummyOf = live((world: World) => {
  const opponent = world.accounts.addInvented(DUMMY_UIN, '木桩', DEMO_ACCOUNTS[1]!.stock);
  opponent.unpack();
  return opponent;
});

serve('team/match/GetTeamMatchStatus', ({ matchType }, player) => {
  const { queue } = lobbyOf(player.world);
  return { code: SUCCESS, ...queue.counts(matchType), matchStatus: queue.statusOf(player, matchType) };
});

serve('team/match/EnterTeamMatch', ({ matchType, roleMatchData }, player, later) => {
  const kind = KINDS[matchType];
  if (!kind) return INVALID_PARAM;
  const lobby = lobbyOf(player.world);
  if (lobby.teamOf(player)) return TEAM_IN_TEAM;
  const { mapId, pvpLevel } = roleMatchData;
  const waiting = { player, matchType, mapId: kind.mapId ?? mapId, pvpLevel };
  later(() => {
    lobby.queue.enter(waiting);
    const { world } = player;
    gather(world, waiting, kind.size, false);
    if (kind.patienceMs) world.after(kind.patienceMs, () => gather(world, waiting, kind.size, true));
  });
  return SUCCESS;
});

/** Starts a match if enough players wait for the same map. With `bots`, invented players take the free places. */
function gather(world: World, waiting: Waiting, size: number, bots: boolean): void {
  const { matchType, mapId } = waiting;
  const lobby = lobbyOf(world);
  const found = lobby.queue.of(matchType).filter((other) => other.mapId === mapId);
  if (!found.includes(waiting) || (found.length < size && !bots)) return;
  const team = lobby.create(matchType, mapId);
  if (!team) return;
  const chosen = found.slice(0, size);
  lobby.queue.call(chosen);
  const campOf = (i: number) => (team.hasSides ? i % 2 : MATCH_CAMP_GROUP.NONE);
  for (const [i, { player, pvpLevel }] of chosen.entries()) team.add(player, { campGroup: campOf(i), pvpLevel });
  if (chosen.length < size) addBots(world, team, size - chosen.length);
  lobby.publish(team);
  team.enterBattle();
}

function addBots(world: World, team: Team, count: number): void {
  if (team.hasSides) {
    const dummy = dummyOf(world);
    team.add(dummy, { campGroup: MATCH_CAMP_GROUP.ENEMY_CAMP, pvpLevel: 1, bot: silentOpponent(dummy) });
    return;
  }
  for (const [i, player] of crowdOf(world).slice(0, count).entries())
    team.add(player, { bot: helper(player, i, count) });
}

serve('team/match/CancelTeamMatch', ({ matchType }, player, later) => {
  const lobby = lobbyOf(player.world);
  later(() => {
    // A player whose match has begun gives it up.
    if (lobby.teamOf(player)?.matchType) lobby.leave(player, BATTLE_RESULT_TYPE.OUR_ESCAPE);
    else lobby.queue.leave(player, matchType);
  });
  return SUCCESS;
});
