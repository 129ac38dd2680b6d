import type { MapInfo } from '../config/records/chapter';
import { LADDER_COUNTERS } from '../config/stageProgress';
import { roleValue } from '../data/roleServerData';
import { DIST_CHAPTER_GRID_MAP_TYPE, MAP_TYPE } from '../define';
import type { BattleGridData } from '../protocols/records';
import type { Reply } from './derivedCalls';
import { logicClient } from './LogicClient';
import { patiently } from './patiently';
import { succeeded } from './success';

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

/** The cards that stood on the field when a stage was won, and the fire that was left. */
export interface SavedField {
  fire: number;
  cells: BattleGridData[];
}

const EMPTY: SavedField = { fire: 0, cells: [] };

/** Fetches the field with which a battle on this map begins. Null if it isn't known whether one is saved. */
export async function fetchField(map: MapInfo): Promise<SavedField | null> {
  const call = askForField(map);
  if (!call) return EMPTY;
  const reply = await patiently(call);
  if (succeeded(reply)) return { fire: reply.res.surplusFireValue ?? 0, cells: reply.res.arrBattleGridDataList };
  return null;
}

function askForField(map: MapInfo): Reply<'logic/battle/GetChapterBattleGridDataList'> | null {
  const { mapType, chapterId } = map;
  if (hasWonAtMost(0, map)) return null;
  if (mapType in DIST_CHAPTER_GRID_MAP_TYPE) return logicClient.ApiGetChapterBattleGridDataList(chapterId);
  if (mapType === MAP_TYPE.CHALLENGE) return logicClient.ApiGetChallengeBattleCardList();
  return mapType === MAP_TYPE.GUILD_EXPEDITION ? logicClient.ApiGetGuildExpeditionCardList(chapterId) : null;
}
