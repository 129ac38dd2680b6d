/** What becomes of the player's team around a battle, and which screen he finds open after it. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import type { Place } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { placeOfMap } from '../../data/places';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, CHAPTER_MAP_TYPES, MAP_TYPE, MATCH_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import { bringTo } from '../../form/base/leadTo';
import { request } from '../../form/tips/request';
import { teamClient } from '../../net/TeamClient';
import type { TeamData } from '../../protocols/records';

/** These are won by two as well as alone. */
const MAPS_OF_PAIRS: readonly MAP_TYPE[] = [...CHAPTER_MAP_TYPES, MAP_TYPE.ELITE, MAP_TYPE.COUPLE_COPY];

/** A team goes back to its lobby, and a lone player to where such maps are started. */
export async function openFormByMapType(map: MapInfo): Promise<void> {
  const isPair = battleServerData.getTeamData() && MAPS_OF_PAIRS.includes(map.mapType);
  const place: Place | undefined = isPair
    ? [FormPath.TEAM_FORM, map.mapType, map.chapterId, map.index]
    : placeOfMap(map);
  if (place) await bringTo(...place);
}

/** A team that was matched for one battle is left with it; one that the players made stays, and so does a pair. */
export async function returnFromMap(mapId: number, isPlayedOut: boolean): Promise<void> {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  const team = battleServerData.getTeamData();
  if (!map) return;
  if (!team || team.matchType === MATCH_TYPE.NONE) return openFormByMapType(map);
  const isMatched = team.matchType === MATCH_TYPE.FOUR_PASS || team.matchType === MATCH_TYPE.SINGLE_MATCH;
  const staysWithGuild = isPlayedOut && map.mapType === MAP_TYPE.GUILD_TEAM;
  if (isMatched && !staysWithGuild) await leaveTeam(team, team.matchType);
}

export async function leaveTeamToPlayAlone(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (team && ownPlaceIn(team)) await leaveTeam(team, MATCH_TYPE.NONE);
}

/** Nobody is to wait for a player who cannot come into the battle. */
export function dropOutOfTeam(): void {
  const team = battleServerData.getTeamData();
  if (team) leaveTeam(team, team.matchType, BATTLE_RESULT_TYPE.EXCEPTION);
}

/** The team server may still believe the player in a battle that he has left. */
export async function endForgottenBattle(): Promise<void> {
  const team = battleServerData.getTeamData();
  const own = team && ownPlaceIn(team);
  if (team && own?.isStartBattle)
    await request(null, () => teamClient.ApiEndTeamBattle(team, own.battleResultType), { lost: null });
}

const ownPlaceIn = (team: TeamData) => team.arrTeamStatusList.find(({ uin }) => uin === roleServerData.getCurrentUin());

const leaveTeam = ({ teamId }: TeamData, matchType: MATCH_TYPE, result = BATTLE_RESULT_TYPE.NONE) =>
  teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), teamId, matchType, result);
