/** What a kind of maps does otherwise than a stage of the campaign. Each mode says so in its own file. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { MapEnemyInfo, MapInfo } from '../../src/config/records/chapter';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { GAME_CODE, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import type { BattleGameOverData, BattleGameResultData } from '../../src/protocols/records';
import { isEditor } from '../hall/auth';
import type { Player } from '../Player';

export interface Mode {
  /** Why the player may not begin on this map, if he may not. */
  refusal?(player: Player, map: MapInfo): GAME_CODE | undefined;
  /** Why he may not sit in a team for this map, with those who are in it, if he may not. */
  teamRefusal?(player: Player, map: MapInfo, members: readonly Player[]): GAME_CODE | undefined;
  /** An invented player who follows him into the team that he founds. */
  companion?(player: Player): Player | undefined;
  /** What its result has in place of a stage's coins, experience and drops. Nothing is credited yet. */
  result?(
    player: Player,
    map: MapInfo,
    usual: BattleGameResultData,
    report: BattleGameOverData,
  ): Partial<BattleGameResultData>;
  /** What a sweep brings beside coins and experience, where that is more than the award for three stars. */
  sweepAward?(player: Player, map: MapInfo): AwardPropInfo[];
  /** Moves its own counters after a win or a loss. It runs once, before the result is credited and the map's record kept. */
  settle?(player: Player, map: MapInfo, result: BattleGameResultData, report: BattleGameOverData): void;
}

const modes = new Map<number, Mode>();

export function onMode(mapType: MAP_TYPE, mode: Mode): void {
  if (modes.has(mapType)) throw new Error(`Two features settle the maps of type ${mapType}.`);
  modes.set(mapType, mode);
}

export const modeOf = ({ mapType }: MapInfo): Mode => modes.get(mapType) ?? {};

/** A map that the editor has saved without any mice would be won, and paid for, as soon as it begins. */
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
  const isTired = player.value(ROLE_BASE_ID.PASS_VITALITY) < map.costVitality;
  return refusal ?? (isTired ? GAME_CODE.BATTLE_RESULT_VITALITY_NOT_ENOUGH : undefined);
}

export function teamRefusal(player: Player, mapId: number, members: readonly Player[] = []): GAME_CODE | undefined {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  return map && (unfinishedRefusal(player, map) ?? modeOf(map).teamRefusal?.(player, map, members));
}

export function companionOn(mapId: number, player: Player): Player | undefined {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  return map ? modeOf(map).companion?.(player) : undefined;
}
