/*
 * Turns a won stage into the messages that a server would send about it: first the map's record,
 * then the role's counters. `newsOfWin` only reads the stores and leaves it to its caller to apply
 * what it returns.
 */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { isNext, LADDER_COUNTERS, progressAfter } from '../../config/stageProgress';
import { battleServerData } from '../../data/battleServerData';
import { roleValue } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_TYPE } from '../../define';
import type { BattleGameResultData } from '../../protocols/records';
import type { News } from './news';

function progressIn(map: MapInfo): Record<number, number> {
  const counter = LADDER_COUNTERS[map.mapType];
  const isFurther = counter !== undefined && isNext(map, roleValue(counter));
  // This also serves maps whose type has no ladder counter, and ladder stages that aren't the next
  // one.
  return isFurther ? { [counter]: map.index } : progressAfter(map, roleValue);
}

/**
 * What a won stage has changed of the player's progress. The server's messages about it may come seconds after the result,
 * which already leads on to the next stage.
 */
export function newsOfWin({
  battleType,
  resultType,
  mapId,
  passStar,
  passTime,
}: Pick<BattleGameResultData, 'battleType' | 'resultType' | 'mapId' | 'passStar' | 'passTime'>): News[] {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  const isWon = battleType === BATTLE_TYPE.PASS && resultType === BATTLE_RESULT_TYPE.SUCCESS;
  if (!map || !isWon || battleServerData.isMapTest) return [];
  const news: News[] = [];
  const best = battleServerData.getMapDataById(mapId);
  // Only more stars count: 3 against a stored 3 gives no news of the map.
  if (passStar > battleServerData.getMapStarById(mapId)) {
    // A missing or zero best time counts as none: 0 and 80 give 80, while 60 and 80 give 60.
    const mapData = { mapId, mapStar: passStar, passTime: Math.min(best?.passTime || passTime, passTime) };
    news.push(['logic/notify/NotifyUpdateMapData', { mapData }]);
  }
  const distUpdateRoleBaseValue = progressIn(map);
  if (Object.keys(distUpdateRoleBaseValue).length > 0)
    news.push(['logic/notify/NotifyUpdateBaseValue', { distUpdateRoleBaseValue }]);
  return news;
}
