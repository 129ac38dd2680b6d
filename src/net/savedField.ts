import type { MapInfo } from '../config/records/chapter';
import { DIST_CHAPTER_GRID_MAP_TYPE, MAP_TYPE } from '../define';
import { logicClient } from './LogicClient';

/** Asks for the field with which a battle on this map begins. Returns null for maps that save none. */
export function askForField({ mapType, chapterId, index }: MapInfo) {
  if (mapType in DIST_CHAPTER_GRID_MAP_TYPE) return logicClient.ApiGetChapterBattleGridDataList(chapterId);
  if (mapType === MAP_TYPE.CHALLENGE) return logicClient.ApiGetChallengeBattleCardList();
  const isOnExpedition = mapType === MAP_TYPE.GUILD_EXPEDITION && index > 1;
  return isOnExpedition ? logicClient.ApiGetGuildExpeditionCardList(chapterId) : null;
}
