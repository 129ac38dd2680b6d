/** What becomes of the player's team around a battle, and which screen he finds open after it. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import type { Place } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { placeOfMap } from '../../data/places';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, MAP_TYPE, MATCH_TYPE } from '../../define';
import { CHAPTER_MAP_TYPES, FormPath } from '../../define/client';
import { bringTo } from '../../dialog/leadTo';
import { slideTips } from '../../dialog/slideTips';
import { timers } from '../../engine';
import { refusalAsReply, succeeded } from '../../net/success';
import { LEFT_QUEUE, teamClient } from '../../net/TeamClient';
import type { TeamData } from '../../protocols/records';

/** Delay before a refused message is sent again: the player's team waits for it, and only this client can send it. */
const REPEAT_MS = 3000;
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
  const isMatched = team.matchType === MATCH_TYPE.FOUR_PASS || team.matchType === MATCH_TYPE.SINGLE_MATCH;
  const staysWithGuild = isPlayedOut && map.mapType === MAP_TYPE.GUILD_TEAM;
  if (!isMatched || staysWithGuild) return;
  await leaveMatchedTeam(team);
  // The result screen has already left the team, but the server may not have confirmed that: go on as without a team.
  if (isPlayedOut) await openFormByMapType(map);
}

/**
 * Leaves the player's team or queue before he fights alone. Otherwise the team would call him out of his battle, or
 * wait for him. Returns a message for the player, '' when there was nothing to leave.
 */
export async function partToFightAlone(): Promise<string> {
  const words = teamClient.leaveQueue() ? LEFT_QUEUE : farewellTo(battleServerData.getTeamData());
  await leaveOwnTeam();
  return words;
}

/** Leaves a queue or a team that has taken the player in after his battle alone began. */
export async function keepFightingAlone(): Promise<void> {
  if (!battleServerData.isFightingAlone) return;
  if (teamClient.leaveQueue()) slideTips.addTips(LEFT_QUEUE);
  await leaveOwnTeam();
}

function farewellTo(team: TeamData | null): string {
  if (!team || !ownPlaceIn(team)) return '';
  // A queue found this match while the player's own battle was loading.
  if (team.matchType !== MATCH_TYPE.NONE) return '已退出匹配到的比赛';
  return team.arrTeamStatusList.length > 1 ? '已离开队伍' : '';
}

async function leaveOwnTeam(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (!team || !ownPlaceIn(team)) return;
  // In a match the opponent waits until he is told that the player has dropped out: that is what EXCEPTION says.
  await leaveTeam(team, team.matchType === MATCH_TYPE.NONE ? BATTLE_RESULT_TYPE.NONE : BATTLE_RESULT_TYPE.EXCEPTION);
}

/** Leaves a team that a queue formed for one battle, and with it the player's place in that queue. */
export async function leaveMatchedTeam(team: TeamData): Promise<void> {
  if (!succeeded(await leaveTeam(team))) return;
  // The server's own message about this may come later.
  battleServerData.setTeamData(null);
  battleServerData.setTeamMatchMember(null);
}

/** Leaves the team of a player who cannot enter its battle, so that nobody waits for him. */
export async function dropOutOfTeam(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (!team) return;
  const reply = refusalAsReply(await leaveTeam(team, BATTLE_RESULT_TYPE.EXCEPTION));
  const isRefused = reply.isSucc && !succeeded(reply);
  if (isRefused)
    timers.after(REPEAT_MS, () => battleServerData.getTeamData()?.teamId === team.teamId && dropOutOfTeam());
}

/** Tells the team server that the player is back from a battle with friends. Until all are, it starts no other one. */
export async function endTeamBattle(): Promise<void> {
  const team = battleServerData.getTeamData();
  const own = team && ownPlaceIn(team);
  if (!team || !own?.isStartBattle || battleServerData.battleCurrentMapId) return;
  const reply = await teamClient.ApiEndTeamBattle(team, own.battleResultType);
  if (!succeeded(reply)) timers.after(REPEAT_MS, endTeamBattle);
}

const ownPlaceIn = (team: TeamData) => team.arrTeamStatusList.find(({ uin }) => uin === roleServerData.getCurrentUin());

export const leaveTeam = ({ teamId, matchType }: TeamData, result = BATTLE_RESULT_TYPE.NONE) =>
  teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), teamId, matchType, result);
