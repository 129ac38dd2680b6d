import type { MapInfo } from '../config/records/chapter';
import { LADDER_COUNTERS } from '../config/stageProgress';
import { roleValue } from '../data/roleServerData';
import { DIST_CHAPTER_GRID_MAP_TYPE, MAP_TYPE } from '../define';
import { logicClient } from './LogicClient';

/**
 * Whether the player has won at most so many stages of the present run or season. No server is told to clear the field
 * when the next one begins, so that it may still have the last one's.
 */
function hasWonAtMost(stages: number, { mapType, index }: MapInfo): boolean {
  if (mapType === MAP_TYPE.GUILD_EXPEDITION) return index <= 1;
  const lastWon = LADDER_COUNTERS[mapType];
  return lastWon !== undefined && roleValue(lastWon) <= stages;
}

/** Whether a battle that began on an empty field was the first of this run or season, and no later stage is won yet. */
export const isLatestStart = (map: MapInfo): boolean => map.index <= 1 && hasWonAtMost(1, map);

/** Asks for the field with which a battle on this map begins. Returns null where it begins on an empty one. */
export function askForField(map: MapInfo) {
  const { mapType, chapterId } = map;
  if (hasWonAtMost(0, map)) return null;
  if (mapType in DIST_CHAPTER_GRID_MAP_TYPE) return logicClient.ApiGetChapterBattleGridDataList(chapterId);
  if (mapType === MAP_TYPE.CHALLENGE) return logicClient.ApiGetChallengeBattleCardList();
  return mapType === MAP_TYPE.GUILD_EXPEDITION ? logicClient.ApiGetGuildExpeditionCardList(chapterId) : null;
}
