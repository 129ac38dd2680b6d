import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import type { Button } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { request } from '../tips/request';
import { slideTips } from '../tips/slideTips';

/** Asks a player into the current team; the toast calls him `name`. False without a team, when nothing is sent. */
export function inviteToTeam(button: Button | null, uin: number, name: string | number): boolean {
  const team = battleServerData.getTeamData();
  if (!team) return false;
  const mapName = analysesChapterConfig.getMapInfoById(team.mapId)?.mapName ?? '';
  const words = `${roleServerData.getRoleData()?.roleName ?? ''}邀请你参加${mapName}组队`;
  void request(button, () => logicClient.ApiInviteRoleJoinTeam(team.mapId, team.teamId, uin, words), {
    as: 'toast',
    granted: () => slideTips.addTips(`已发送邀请给${name}`),
  });
  return true;
}
