/**
 * What a battle has left behind that the server has counted, though its answer was lost: a server may refuse to hear of
 * the same battle again.
 */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { battleServerData } from '../../../data/battleServerData';
import { heldCount } from '../../../data/items';
import { roleServerData, roleValue } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_TYPE, MAP_TYPE, ROLE_BASE_ID } from '../../../define';
import type { BattleGameOverData, BattleGameResultData, MapData } from '../../../protocols/records';

const { COIN, EXP, HONOR, PVP_POINT } = ROLE_BASE_ID;
const WON: number[] = [BATTLE_RESULT_TYPE.SUCCESS, BATTLE_RESULT_TYPE.ENEMY_ESCAPE];
export const isWin = (result: number): boolean => WON.includes(result);

/** What the player has of all that a battle can change. */
export interface Holdings {
  best: MapData | undefined;
  /** By ROLE_BASE_ID. */
  counters: Record<number, number>;
  /** Counts of what this battle may have brought, by id. */
  props: Record<string, number>;
}

export function holdingsFor({ mapId, distDropPropCount }: BattleGameOverData): Holdings {
  const prizes = analysesChapterConfig.getMapInfoById(mapId)?.arrFirstPassPropList ?? [];
  const ids = [...prizes.map(({ propID }) => propID), ...Object.keys(distDropPropCount)];
  return {
    best: battleServerData.getMapDataById(mapId),
    counters: Object.fromEntries([COIN, EXP, HONOR, PVP_POINT].map((id) => [id, roleValue(id)])),
    props: Object.fromEntries(ids.map((id) => [id, heldCount(id)])),
  };
}

/** Whether the player's best on the map has changed. A win on a stage that he knows well may leave it as it was. */
export const isNewBest = (before: MapData | undefined, now: MapData | undefined): boolean =>
  now?.mapStar !== before?.mapStar || now?.passTime !== before?.passTime;

/**
 * The result of a battle as it shows in what the player has gained since. Null if nothing shows of a win: it may not have
 * been counted.
 *
 * @param isSurelyCounted whether the server has said that it has counted the battle
 */
export function resultFromTraces(
  record: BattleGameOverData,
  before: Holdings,
  isSurelyCounted = false,
): BattleGameResultData | null {
  const { mapId, battleResult, time, arrBattleScoreDataList: scores } = record;
  const map = analysesChapterConfig.getMapInfoById(mapId);
  const now = holdingsFor(record);
  const change = (id: ROLE_BASE_ID) => now.counters[id]! - before.counters[id]!;
  const gained = Object.keys(now.props).map((id) => [id, now.props[id]! - (before.props[id] ?? 0)] as const);
  const drops = gained.filter(([, count]) => count > 0);
  const isCounted =
    isSurelyCounted || isNewBest(before.best, now.best) || change(EXP) > 0 || change(PVP_POINT) > 0 || drops.length > 0;
  if (!map || (isWin(battleResult) && !isCounted)) return null;
  const isMatch = map.mapType === MAP_TYPE.PVP;
  const sum = (parts: typeof scores) => parts.reduce((total, { battleScore }) => total + Math.max(0, battleScore), 0);
  const own = scores.filter(({ uin }) => uin === roleServerData.getCurrentUin());
  return {
    resultType: battleResult,
    battleType: isMatch ? BATTLE_TYPE.MATCH : BATTLE_TYPE.PASS,
    mapType: map.mapType,
    mapId,
    passStar: isWin(battleResult) && !isMatch ? starsOf(record, map) : 0,
    passTime: time,
    coin: Math.max(0, change(COIN)),
    exp: Math.max(0, change(EXP)),
    battleScoreRatio: sum(scores) ? Math.floor((100 * sum(own)) / sum(scores)) : 100,
    distDropPropCount: Object.fromEntries(drops),
    honor: Math.max(0, change(HONOR)),
    deltaPoint: change(PVP_POINT),
  };
}

/** One star for the win, one for a fast one, and one for few lost cards. */
const starsOf = (
  { time, arrDieCardInfoList }: BattleGameOverData,
  { arrStarList: [, seconds = 0, losses = 0] }: MapInfo,
) => 1 + Number(time <= seconds) + Number(arrDieCardInfoList.length <= losses);
