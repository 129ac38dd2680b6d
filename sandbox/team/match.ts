/** Matches: players queue up, and whoever waits for the same thing plays together. */
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_CAMP_GROUP, MATCH_STATUS, MATCH_TYPE } from '../../src/define';
import type { BattleCardInfo } from '../../src/protocols/records';
import { DEMO_ACCOUNTS } from '../demoAccounts';
import { kept } from '../kept';
import { battleCardsOf, battlePlayerOf } from '../logic/battle';
import { deckOf } from '../logic/game';
import type { Player } from '../Player';
import { onLeave, serve } from '../serve';
import type { World } from '../World';
import { lobbyOf } from './lobby';

const { SUCCESS, INVALID_PARAM, TEAM_IN_MATCHING } = GAME_CODE;
const { NONE, IDLE, PLAYING } = MATCH_STATUS;

/** Players that a match takes, and its map where players don't choose one. */
const KINDS: Partial<Record<number, { size: number; mapId?: number }>> = {
  [MATCH_TYPE.FOUR_PASS]: { size: 4 },
  [MATCH_TYPE.SINGLE_MATCH]: { size: 2, mapId: 30103 },
};

const SILENT_UIN = 9999;

interface Waiting {
  player: Player;
  matchType: MATCH_TYPE;
  mapId: number;
  pvpLevel: number;
}

const queueOf = kept((_world: World) => new Map<Player, Waiting>());

const silentOpponent = kept((world: World) => {
  const opponent = world.accounts.addExtra(SILENT_UIN, '木桩', DEMO_ACCOUNTS[1]!.stock);
  opponent.unpack();
  return opponent;
});

const waitingFor = (world: World, matchType: number) =>
  [...queueOf(world).values()].filter((waiting) => waiting.matchType === matchType);

function tell(players: Player[], { player, matchType }: Waiting, matchStatus: MATCH_STATUS): void {
  const { world, uin } = player;
  const memberCount = waitingFor(world, matchType).length;
  const message = { matchType, teamCount: lobbyOf(world).count(matchType), memberCount, uin, matchStatus };
  world.push(players, 'team/notify/NotifyTeamMatchMember', message);
}

serve('team/match/GetTeamMatchStatus', ({ matchType }, player) => ({
  code: SUCCESS,
  teamCount: lobbyOf(player.world).count(matchType),
  memberCount: waitingFor(player.world, matchType).length,
  matchStatus: queueOf(player.world).get(player)?.matchType === matchType ? IDLE : NONE,
}));

serve('team/match/EnterTeamMatch', ({ matchType, roleMatchData }, player, later) => {
  const kind = KINDS[matchType];
  if (!kind) return INVALID_PARAM;
  const { world } = player;
  if (lobbyOf(world).teamOf(player)) return TEAM_IN_MATCHING;
  const { mapId, pvpLevel } = roleMatchData;
  const waiting = { player, matchType, mapId: kind.mapId ?? mapId, pvpLevel };
  queueOf(world).set(player, waiting);
  later(() => {
    tell(
      waitingFor(world, matchType).map((other) => other.player),
      waiting,
      IDLE,
    );
    gather(world, waiting, kind.size);
  });
  return SUCCESS;
});

/** Starts a match as soon as enough players wait for the same one. */
function gather(world: World, { matchType, mapId }: Waiting, size: number): void {
  const found = waitingFor(world, matchType).filter((waiting) => waiting.mapId === mapId);
  const isSolo = world.options.soloMatch && matchType === MATCH_TYPE.SINGLE_MATCH;
  if (found.length < (isSolo ? 1 : size)) return;
  const team = lobbyOf(world).create(matchType, mapId);
  if (!team) return;
  const chosen = found.slice(0, size);
  const campOf = (i: number) => (matchType === MATCH_TYPE.SINGLE_MATCH ? i : MATCH_CAMP_GROUP.NONE);
  for (const [i, { player, pvpLevel }] of chosen.entries()) {
    queueOf(world).delete(player);
    team.add(player, campOf(i), pvpLevel);
  }
  for (const waiting of chosen) tell([waiting.player], waiting, PLAYING);
  const silent = isSolo && chosen.length < size ? silentOpponent(world) : null;
  if (silent) team.add(silent, MATCH_CAMP_GROUP.ENEMY_CAMP, 1, true);
  team.enterBattle();
  if (silent) team.start(silent, silentSetup(silent));
}

function silentSetup(player: Player) {
  const deck = deckOf(player, MATCH_TYPE.SINGLE_MATCH).flatMap((id): BattleCardInfo[] => {
    const card = player.cards.get(id);
    return card ? [{ cardId: card.cardId, uniqueId: id, star: card.level, cardCount: -1 }] : [];
  });
  return { player: battlePlayerOf(player), cards: battleCardsOf(player, deck), speedValue: 1, maxSpeedValue: 1 };
}

/** Takes a player out of the queue; whether he was in it. */
function cancel(player: Player): boolean {
  const queue = queueOf(player.world);
  const waiting = queue.get(player);
  if (!waiting) return false;
  queue.delete(player);
  const others = waitingFor(player.world, waiting.matchType).map((other) => other.player);
  tell([player, ...others], waiting, NONE);
  return true;
}

serve('team/match/CancelTeamMatch', (_request, player, later) => {
  later(() => {
    if (!cancel(player)) lobbyOf(player.world).leave(player, BATTLE_RESULT_TYPE.NONE);
  });
  return SUCCESS;
});

onLeave('team', cancel);
