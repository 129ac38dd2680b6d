/** Matches: players queue up, and whoever waits for the same thing plays together. */
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_CAMP_GROUP, MATCH_TYPE } from '../../src/define';
import type { BattleCardInfo } from '../../src/protocols/records';
import { DEMO_ACCOUNTS } from '../demoAccounts';
import { live } from '../kept';
import { battleCardsOf, battlePlayerOf } from '../logic/battle';
import { deckOf } from '../logic/game';
import type { Player } from '../Player';
import { serve } from '../serve';
import type { World } from '../World';
import { lobbyOf } from './lobby';
import type { Waiting } from './MatchQueue';

const { SUCCESS, INVALID_PARAM, TEAM_IN_TEAM } = GAME_CODE;

const ARENA = 30103;

/** Players that a match takes, and its map where players don't choose one. */
const KINDS: Partial<Record<number, { size: number; mapId?: number }>> = {
  [MATCH_TYPE.FOUR_PASS]: { size: 4 },
  [MATCH_TYPE.SINGLE_MATCH]: { size: 2, mapId: ARENA },
  [MATCH_TYPE.DOUBLE_MATCH]: { size: 4, mapId: ARENA },
};

const SILENT_UIN = 9999;

const silentOpponent = live((world: World) => {
  const opponent = world.accounts.addExtra(SILENT_UIN, '木桩', DEMO_ACCOUNTS[1]!.stock);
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
    gather(player.world, waiting, kind.size);
  });
  return SUCCESS;
});

/** Starts a match as soon as enough players wait for the same one. */
function gather(world: World, { matchType, mapId }: Waiting, size: number): void {
  const lobby = lobbyOf(world);
  const found = lobby.queue.of(matchType).filter((waiting) => waiting.mapId === mapId);
  const isSolo = world.options.soloMatch && matchType === MATCH_TYPE.SINGLE_MATCH;
  if (found.length < (isSolo ? 1 : size)) return;
  const team = lobby.create(matchType, mapId);
  if (!team) return;
  const chosen = found.slice(0, size);
  lobby.queue.call(chosen);
  const campOf = (i: number) => (team.hasSides ? i % 2 : MATCH_CAMP_GROUP.NONE);
  for (const [i, { player, pvpLevel }] of chosen.entries()) team.add(player, campOf(i), pvpLevel);
  const silent = isSolo && chosen.length < size ? silentOpponent(world) : null;
  if (silent) team.add(silent, MATCH_CAMP_GROUP.ENEMY_CAMP, 1, true);
  lobby.publish(team);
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

serve('team/match/CancelTeamMatch', ({ matchType }, player, later) => {
  const lobby = lobbyOf(player.world);
  later(() => {
    // Who plays already gives up his match.
    if (lobby.teamOf(player)?.matchType) lobby.leave(player, BATTLE_RESULT_TYPE.NONE);
    else lobby.queue.leave(player, matchType);
  });
  return SUCCESS;
});
