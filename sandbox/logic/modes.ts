/** Special rules for types of maps that differ from the campaign. Each game mode sets its own with `onMode`. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { MapEnemyInfo, MapInfo } from '../../src/config/records/chapter';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { GAME_CODE, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import type { BattleGameOverData, BattleGameResultData } from '../../src/protocols/records';
import { isEditor } from '../hall/auth';
import type { Player } from '../Player';

export interface Mode {
  /** Why the player may not start this map; undefined if he may. */
  refusal?(player: Player, map: MapInfo): GAME_CODE | undefined;
  /** Why the player may not join a team for this map with these members; undefined if he may. */
  teamRefusal?(player: Player, map: MapInfo, members: readonly Player[]): GAME_CODE | undefined;
  /** An invented player who joins the team that the player founds. */
  companion?(player: Player): Player | undefined;
  /** Replaces coins, experience or drops of the usual result. They are credited later. */
  result?(
    player: Player,
    map: MapInfo,
    usual: BattleGameResultData,
    report: BattleGameOverData,
  ): Partial<BattleGameResultData>;
  /** What a sweep brings besides coins and experience, if that is not the award for three stars. */
  sweepAward?(player: Player, map: MapInfo): AwardPropInfo[];
  /** Changes the mode's own counters after a win or a loss. Runs once, before the result is credited. */
  settle?(player: Player, map: MapInfo, result: BattleGameResultData, report: BattleGameOverData): void;
}

const modes = new Map<number, Mode>();

export function onMode(mapType: MAP_TYPE, mode: Mode): void {
  if (modes.has(mapType)) throw new Error(`Two features settle the maps of type ${mapType}.`);
  modes.set(mapType, mode);
}

export const modeOf = ({ mapType }: MapInfo): Mode => modes.get(mapType) ?? {};

/** Refuses a map that an editor has saved without any mice: it would be won, and paid for, as soon as it begins. */
function unfinishedRefusal({ world, account }: Player, { mapId, mapType }: MapInfo): GAME_CODE | undefined {
  const groups = world.content.edits.get<MapEnemyInfo>(`map/${mapId}`)?.arrEnemyGroupList;
  if (!groups || mapType === MAP_TYPE.PVP || isEditor(account)) return undefined;
  const hasMice = groups.some(
    ({ arrWaveEnemyList: waves, arrBossEnemyList: bosses }) =>
      bosses.length > 0 || waves.some((wave) => wave.arrSingleEnemyList.length > 0),
  );
  return hasMice ? undefined : GAME_CODE.MAP_NOT_EXIST;
}

export function battleRefusal(player: Player, map: MapInfo): GAME_CODE | undefined {
  const refusal = unfinishedRefusal(player, map) ?? modeOf(map).refusal?.(player, map);
  // Whoever may edit may test, however far he has come as a player.
  if (refusal && !isEditor(player.account)) return refusal;
  const isTired = player.value(ROLE_BASE_ID.PASS_VITALITY) < map.costVitality;
  return isTired ? GAME_CODE.BATTLE_RESULT_VITALITY_NOT_ENOUGH : undefined;
}

export function teamRefusal(player: Player, mapId: number, members: readonly Player[] = []): GAME_CODE | undefined {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  return map && (unfinishedRefusal(player, map) ?? modeOf(map).teamRefusal?.(player, map, members));
}

export function companionOn(mapId: number, player: Player): Player | undefined {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  return map ? modeOf(map).companion?.(player) : undefined;
}
