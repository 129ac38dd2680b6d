import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import type { Button } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { TeamData } from '../../protocols/records';
import { plainName } from '../base/words';
import { type Reply, type RequestRules, request } from '../tips/request';
import { slideTips } from '../tips/slideTips';

/** Invites a player into a team. `name` is used in the toast that confirms it. */
export function sendInvitation(
  button: Button | null,
  { mapId, teamId }: TeamData,
  uin: number,
  name: string,
  rules: RequestRules<Reply> = {},
): Promise<unknown> {
  const mapName = analysesChapterConfig.getMapInfoById(mapId)?.mapName ?? '';
  const words = `${roleServerData.getRoleData()?.roleName ?? ''}邀请你参加${mapName}组队`;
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
