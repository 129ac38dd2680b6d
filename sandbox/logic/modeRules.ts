/** What the side modes share: their results, their ladders and their daily tickets. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { isNext, isReached } from '../../src/config/stageProgress';
import { GAME_CODE, type MAP_TYPE, type ROLE_BASE_ID } from '../../src/define';
import { ALL_STARS } from '../../src/define/battle';
import type { BattleGameResultData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onSeed } from '../serve';
import { raisedAwards } from './bonuses';
import { onNewDay } from './daily';
import { passMaps } from './map';
import { type Mode, onMode } from './modes';

const DAILY_TICKETS = 5;

export const starAwardOf = ({ mapId }: MapInfo): AwardPropInfo[] =>
  analysesChapterConfig.getMapPassAwardById(mapId, ALL_STARS)?.arrPropAwardList ?? [];

/** The result with `awards` added to a win's drops. The player's privileges raise them too. */
export function withAwards(
  player: Player,
  usual: BattleGameResultData,
  awards: readonly AwardPropInfo[],
): BattleGameResultData {
  if (!usual.passStar) return usual;
  const drops = { ...usual.distDropPropCount };
  for (const { propID, propCount } of raisedAwards(player, awards)) drops[propID] = (drops[propID] ?? 0) + propCount;
  return { ...usual, distDropPropCount: drops };
}

/** For modes that give their award only for a win with all stars. */
export const withFullStarAward: NonNullable<Mode['result']> = (player, map, usual) =>
  withAwards(player, usual, usual.passStar === ALL_STARS ? starAwardOf(map) : []);

/** Rules for maps that open one after the other. "demo" has passed the first of them with these stars. */
export function ladder(
  mapType: MAP_TYPE,
  progress: ROLE_BASE_ID,
  demoStars: number[],
): Required<Pick<Mode, 'refusal' | 'result' | 'settle'>> {
  onSeed((player, kind) => {
    if (kind !== 'demo') return;
    passMaps(player, mapType, demoStars);
    player.values[progress] = demoStars.length;
  });
  return {
    refusal: (player, map) => (isReached(map, player.value(progress)) ? undefined : GAME_CODE.NEED_MORE_CONDITION),
    result: withFullStarAward,
    // If a season has ended during the battle, the progress was reset, and this map is no longer the next one.
    settle(player, map, { passStar }) {
      if (passStar && isNext(map, player.value(progress))) player.setValues({ [progress]: map.index });
    },
  };
}

/** The times of the player's wins, by map type. */
const wins = kept('passWins', (): Record<number, number[]> => ({}));

export const winsWithin = (player: Player, mapType: MAP_TYPE, beginTime: number, endTime: number): number =>
  (wins(player)[mapType] ?? []).filter((time) => beginTime <= time && time <= endTime).length;

interface Counters {
  progress: ROLE_BASE_ID;
  tickets: ROLE_BASE_ID;
  winsToday: ROLE_BASE_ID;
}

/** Serves maps that open one after the other, and on which each win takes one of the day's tickets. */
export function onTicketMode(mapType: MAP_TYPE, { progress, tickets, winsToday }: Counters, demoStars: number[]): void {
  const steps = ladder(mapType, progress, demoStars);
  // Bought tickets that are left stay for the next day.
  onNewDay((player) => player.setValues({ [tickets]: Math.max(DAILY_TICKETS, player.value(tickets)), [winsToday]: 0 }));
  onSeed((player, kind) => {
    const won = kind === 'demo' ? demoStars : [];
    Object.assign(player.values, { [tickets]: DAILY_TICKETS, [winsToday]: won.length });
    wins(player)[mapType] = won.map(() => player.world.now());
  });
  onMode(mapType, {
    ...steps,
    refusal: (player, map) =>
      player.value(tickets) > 0 ? steps.refusal(player, map) : GAME_CODE.BATTLE_PASS_COUNT_NOT_ENOUGH,
    settle(player, map, result, report) {
      if (!result.passStar) return;
      steps.settle(player, map, result, report);
      player.changeValues({ [tickets]: -Math.min(1, player.value(tickets)), [winsToday]: 1 });
      wins(player)[mapType] = [...(wins(player)[mapType] ?? []), player.world.now()];
    },
  });
}
