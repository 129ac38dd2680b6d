import type { MapInfo } from '../config/records/chapter';
import { DIST_CHAPTER_GRID_MAP_TYPE, MAP_TYPE } from '../define';
import type { BattleGridData } from '../protocols/records';
import type { Reply } from './derivedCalls';
import { logicClient } from './LogicClient';
import { patiently } from './patiently';
import { succeeded } from './success';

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

function askForField({
  mapType,
  chapterId,
  index,
}: MapInfo): Reply<'logic/battle/GetChapterBattleGridDataList'> | null {
  if (mapType in DIST_CHAPTER_GRID_MAP_TYPE) return logicClient.ApiGetChapterBattleGridDataList(chapterId);
  if (mapType === MAP_TYPE.CHALLENGE) return logicClient.ApiGetChallengeBattleCardList();
  const goesOn = mapType === MAP_TYPE.GUILD_EXPEDITION && index > 1;
  return goesOn ? logicClient.ApiGetGuildExpeditionCardList(chapterId) : null;
}
