/** What becomes of the player's team around a battle, and which screen he finds open after it. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import type { Place } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { placeOfMap } from '../../data/places';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, CHAPTER_MAP_TYPES, MAP_TYPE, MATCH_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import { timers } from '../../engine';
import { bringTo } from '../../form/base/leadTo';
import { slideTips } from '../../form/tips/slideTips';
import { heard, succeeded } from '../../net/success';
import { LEFT_QUEUE, teamClient } from '../../net/TeamClient';
import type { TeamData } from '../../protocols/records';

/** What the others of a team wait for is said again so much later, if it was refused: nobody else can say it. */
const REPEAT_MS = 3000;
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
  if (!isMatched || staysWithGuild) return;
  await leavePassingTeam(team);
  // The result has let him go already, but its word to the server may still be under way.
  if (isPlayedOut) await openFormByMapType(map);
}

/**
 * Who fights alone belongs to no team and waits in no queue: they would call him out of his battle, or wait for him in
 * vain. Yields what the player is to be told about it.
 */
export async function partToFightAlone(): Promise<string> {
  const words = teamClient.leaveQueue() ? LEFT_QUEUE : farewellTo(battleServerData.getTeamData());
  await leaveOwnTeam();
  return words;
}

/** A queue or a team may take him only now, when he has long begun. */
export async function keepFightingAlone(): Promise<void> {
  if (!battleServerData.isFightingAlone) return;
  if (teamClient.leaveQueue()) slideTips.addTips(LEFT_QUEUE);
  await leaveOwnTeam();
}

function farewellTo(team: TeamData | null): string {
  if (!team || !ownPlaceIn(team)) return '';
  // It was found while his own battle loaded.
  if (team.matchType !== MATCH_TYPE.NONE) return '已退出匹配到的比赛';
  return team.arrTeamStatusList.length > 1 ? '已离开队伍' : '';
}

async function leaveOwnTeam(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (!team || !ownPlaceIn(team)) return;
  // In a match an opponent waits for him until he hears that he has dropped out.
  await leaveTeam(team, team.matchType === MATCH_TYPE.NONE ? BATTLE_RESULT_TYPE.NONE : BATTLE_RESULT_TYPE.EXCEPTION);
}

/** A team that a queue has formed for one battle ends with it for the player, and so does his place in that queue. */
export async function leavePassingTeam(team: TeamData): Promise<void> {
  if (!succeeded(await leaveTeam(team))) return;
  // The server's own news of it may come later.
  battleServerData.setTeamData(null);
  battleServerData.setTeamMatchMember(null);
}

/** Nobody is to wait for a player who cannot come into the battle. */
export async function dropOutOfTeam(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (!team) return;
  const reply = heard(await leaveTeam(team, BATTLE_RESULT_TYPE.EXCEPTION));
  const isRefused = reply.isSucc && !succeeded(reply);
  if (isRefused)
    timers.after(REPEAT_MS, () => battleServerData.getTeamData()?.teamId === team.teamId && dropOutOfTeam());
}

/** The team server may still believe the player in a battle that he has left, and then his team cannot set out again. */
export async function endForgottenBattle(): Promise<void> {
  const team = battleServerData.getTeamData();
  const own = team && ownPlaceIn(team);
  if (!team || !own?.isStartBattle || battleServerData.battleCurrentMapId) return;
  const reply = await teamClient.ApiEndTeamBattle(team, own.battleResultType);
  if (!succeeded(reply)) timers.after(REPEAT_MS, endForgottenBattle);
}

const ownPlaceIn = (team: TeamData) => team.arrTeamStatusList.find(({ uin }) => uin === roleServerData.getCurrentUin());

export const leaveTeam = ({ teamId, matchType }: TeamData, result = BATTLE_RESULT_TYPE.NONE) =>
  teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), teamId, matchType, result);
