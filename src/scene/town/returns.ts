/** Which screen the player finds open after a battle. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import type { Place } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { placeOfMap } from '../../data/places';
import { MAP_TYPE, MATCH_TYPE } from '../../define';
import { CHAPTER_MAP_TYPES, FormPath } from '../../define/client';
import { bringTo } from '../../dialog/leadTo';
import { endMatchedTeam, isMatched } from '../../net/ownTeam';

/** Maps that can be played alone or by two. */
const MAPS_OF_PAIRS: readonly MAP_TYPE[] = [...CHAPTER_MAP_TYPES, MAP_TYPE.ELITE, MAP_TYPE.COUPLE_COPY];

/** Opens the screen after a battle: the lobby for a team of two, otherwise the screen where such maps are started. */
export async function openFormByMapType(map: MapInfo): Promise<void> {
  const isPair = battleServerData.getTeamData() && MAPS_OF_PAIRS.includes(map.mapType);
  const place: Place | undefined = isPair
    ? [FormPath.TEAM_FORM, map.mapType, map.chapterId, map.index]
    : placeOfMap(map);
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
