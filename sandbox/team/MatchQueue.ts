import { MATCH_STATUS, type MATCH_TYPE } from '../../src/define';
import type { Player } from '../Player';
import type { World } from '../World';

const { NONE, IDLE, PLAYING } = MATCH_STATUS;

export interface Waiting {
  player: Player;
  matchType: MATCH_TYPE;
  mapId: number;
  pvpLevel: number;
}

/** Players who wait for a match. Screens show what the last message said about their player, so each change is told. */
export class MatchQueue {
  private readonly waiting = new Map<Player, Waiting>();

  constructor(
    private readonly world: World,
    private readonly countTeams: (matchType: MATCH_TYPE) => number,
  ) {}

  of(matchType: MATCH_TYPE): Waiting[] {
    return [...this.waiting.values()].filter((waiting) => waiting.matchType === matchType);
  }

  counts(matchType: MATCH_TYPE) {
    return { teamCount: this.countTeams(matchType), memberCount: this.of(matchType).length };
  }

  statusOf(player: Player, matchType: MATCH_TYPE): MATCH_STATUS {
    return this.waiting.get(player)?.matchType === matchType ? IDLE : NONE;
  }

  enter(waiting: Waiting): void {
    this.leave(waiting.player);
    this.waiting.set(waiting.player, waiting);
    this.tell(waiting, IDLE, this.of(waiting.matchType));
  }

  /** Takes a player out of the queue. If a `matchType` is given, he is told so even if he was not waiting. */
  leave(player: Player, matchType = this.waiting.get(player)?.matchType): void {
    this.waiting.delete(player);
    if (matchType !== undefined) this.tell({ player, matchType }, NONE, [{ player }, ...this.of(matchType)]);
  }

  /** Takes out those whose match begins. */
  call(chosen: Waiting[]): void {
    for (const { player } of chosen) this.waiting.delete(player);
    for (const waiting of chosen) this.tell(waiting, PLAYING, [waiting]);
  }

  private tell(
    { player, matchType }: Pick<Waiting, 'player' | 'matchType'>,
    matchStatus: MATCH_STATUS,
    receivers: Pick<Waiting, 'player'>[],
  ): void {
    const message = { matchType, ...this.counts(matchType), uin: player.uin, matchStatus };
    this.world.push(
      receivers.map((receiver) => receiver.player),
      'team/notify/NotifyTeamMatchMember',
      message,
    );
  }
}
