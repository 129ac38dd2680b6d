/** Which screen the player finds open after a battle. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import type { Place } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { CHAPTER_ID, MAP_TYPE, MATCH_TYPE } from '../../define';
import { CHAPTER_MAP_TYPES, FormPath, GUILD_ACTIVITY_TAB, GUILD_MENU_INDEX } from '../../define/client';
import { bringTo } from '../../dialog/leadTo';
import { endMatchedTeam, isMatched } from '../../net/ownTeam';

const guildActivity = (tab: GUILD_ACTIVITY_TAB): Place => [FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, tab];

/** The screen that opens after a battle on a type of map. After all others, the player is in the town. */
const PLACES_OF_MAPS: Partial<Record<number, Place>> = {
  [MAP_TYPE.MAGIC_TOWER]: [FormPath.MAGIC_TOWER_FORM],
  [MAP_TYPE.GUILD_BOSS]: guildActivity(GUILD_ACTIVITY_TAB.BOSS),
  [MAP_TYPE.GUILD_EXPEDITION]: guildActivity(GUILD_ACTIVITY_TAB.EXPEDITION),
  [MAP_TYPE.GUILD_TEAM]: guildActivity(GUILD_ACTIVITY_TAB.TEAM),
  [MAP_TYPE.FOUR_PASS]: [FormPath.FOUR_MATCH_FORM],
  [MAP_TYPE.ELITE]: [FormPath.ELITE_FORM],
  [MAP_TYPE.CHALLENGE]: [FormPath.CHALLENGE_FORM],
  [MAP_TYPE.SEA_GOD]: [FormPath.SEA_GOD_FORM],
  [MAP_TYPE.PVP]: [FormPath.SINGLE_MATCH_FORM],
  [MAP_TYPE.FUSION]: [FormPath.FUSION_FORM],
  [MAP_TYPE.VOLCANO]: [FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO, CHAPTER_ID.SNOW_VOLCANO],
  [MAP_TYPE.SNOW]: [FormPath.VOLCANO_FORM, MAP_TYPE.SNOW, CHAPTER_ID.SNOW_CASTLE],
};

function placeOfMap({ mapType, chapterId, index }: MapInfo): Place | undefined {
  const isOfChapter = CHAPTER_MAP_TYPES.includes(mapType);
  // Friends who have played one of these maps together go back to their lobby.
  if (battleServerData.getTeamData() && (isOfChapter || mapType === MAP_TYPE.ELITE))
    return [FormPath.TEAM_FORM, mapType, chapterId, index];
  return isOfChapter ? [FormPath.CHAPTER_FORM, mapType, chapterId] : PLACES_OF_MAPS[mapType];
}

export async function openFormByMapType(map: MapInfo): Promise<void> {
  const place = placeOfMap(map);
  if (place) await bringTo(...place);
}

/**
 * Leads back from a battle. The player leaves a team that a queue formed for this battle. Teams that players made stay
 * together, and so do pairs.
 */
export async function returnFromMap(mapId: number, isPlayedOut: boolean): Promise<void> {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  const team = battleServerData.getTeamData();
  if (!map) return;
  if (!team || team.matchType === MATCH_TYPE.NONE) return openFormByMapType(map);
  const staysWithGuild = isPlayedOut && map.mapType === MAP_TYPE.GUILD_TEAM;
  if (!isMatched(team) || staysWithGuild) return;
  await endMatchedTeam(team);
  // The result screen has already left the team, but the server may not have confirmed that: go on as without a team.
  if (isPlayedOut) await openFormByMapType(map);
}
