import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { plainName } from '../../core/words';
import { battleServerData } from '../../data/battleServerData';
import { guildTeamBattleOn } from '../../data/guildLevels';
import { ownedCount } from '../../data/ownedCount';
import { roleServerData } from '../../data/roleServerData';
import { FormPath, GUILD_MENU_INDEX } from '../../define/client';
import { bringTo } from '../../dialog/leadTo';
import { type Reply, type RequestRules, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import type { Button } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { teamClient } from '../../net/TeamClient';
import type { TeamData } from '../../protocols/records';

const GUILD_TEAM_PAGE = 3;

/** What the invited player reads. `host` is the name of the one who invites. */
const wordsOfInvitation = (host: string, mapId: number): string =>
  `${host}邀请你参加${analysesChapterConfig.getMapInfoById(mapId)?.mapName ?? ''}组队`;

/** Invites a player into a team. `name` is used in the toast that confirms it. */
export function sendInvitation(
  button: Button | null,
  { mapId, teamId }: TeamData,
  uin: number,
  name: string,
  rules: RequestRules<Reply> = {},
): Promise<unknown> {
  const words = wordsOfInvitation(roleServerData.getRoleData()?.roleName ?? '', mapId);
  return request(button, () => logicClient.ApiInviteRoleJoinTeam(mapId, teamId, uin, words), {
    as: 'toast',
    lost: null,
    granted: () => slideTips.addTips(`已发送邀请给${plainName(name)}`),
    ...rules,
  });
}

/** Invites a player into the current team. Without one, nothing is sent and the result is false. */
export function inviteToTeam(button: Button | null, uin: number, name: string): boolean {
  const team = battleServerData.getTeamData();
  if (team) void sendInvitation(button, team, uin, name);
  return team !== null;
}

/** Joins the team to which the player was invited. */
export async function joinTeam(mapId: number, teamId: number): Promise<unknown> {
  const guildMap = guildTeamBattleOn(mapId);
  const takesKeys = guildMap && guildMap.propCount > 0;
  if (takesKeys && ownedCount(guildMap.propID) < guildMap.propCount) {
    return slideTips.addTips('公会战斗钥匙不足');
  }
  const joined = await request(null, () => teamClient.ApiJoinTeam(mapId, teamId), { lost: null });
  // The reply may come late. By then the player may be in a battle, alone or with his new team.
  const isThere = battleServerData.getTeamData()?.teamId === teamId && !battleServerData.battleCurrentMapId;
  if (!joined || !isThere) return;
  if (takesKeys) return bringTo(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_TEAM_PAGE);
  const map = analysesChapterConfig.getMapInfoById(mapId);
  return map && bringTo(FormPath.TEAM_FORM, map.mapType, map.chapterId, map.index);
}
