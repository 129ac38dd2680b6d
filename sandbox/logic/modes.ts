/** What a kind of maps does otherwise than a stage of the campaign. Each mode says so in its own file. */
import type { MapInfo } from '../../src/config/records/chapter';
import type { GAME_CODE, MAP_TYPE } from '../../src/define';
import type { BattleGameOverData, BattleGameResultData } from '../../src/protocols/records';
import type { Player } from '../Player';

export interface Mode {
  /** Why the player may not begin on this map, if he may not. */
  refusal?(player: Player, map: MapInfo): GAME_CODE | undefined;
  /** What its result has in place of a stage's coins, experience and drops. Nothing is credited yet. */
  result?(
    player: Player,
    map: MapInfo,
    usual: BattleGameResultData,
    report: BattleGameOverData,
  ): Partial<BattleGameResultData>;
  /** Moves its own counters after a win or a loss. It runs once, before the result is credited and the map's record kept. */
  settle?(player: Player, map: MapInfo, result: BattleGameResultData, report: BattleGameOverData): void;
}

const modes = new Map<number, Mode>();

export function onMode(mapType: MAP_TYPE, mode: Mode): void {
  if (modes.has(mapType)) throw new Error(`Two features settle the maps of type ${mapType}.`);
  modes.set(mapType, mode);
}

export const modeOf = ({ mapType }: MapInfo): Mode => modes.get(mapType) ?? {};
