/** Helpers for the screens of the two match queues, in `four/` and `match/`. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { battleServerData } from '../../data/battleServerData';
import { equipServerData } from '../../data/equipServerData';
import { roleLevel, roleServerData, vipLevel } from '../../data/roleServerData';
import { MATCH_TYPE } from '../../define';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { leaveTeam } from '../../net/ownTeam';
import type { Msg } from '../../protocols';
import type { RoleMatchData } from '../../protocols/records';
import { fullBagText } from '../../scene/town/battleScenes';

export type QueueReport = Msg<'team/notify/NotifyTeamMatchMember'>;

export const queueText = ({ teamCount = 0, memberCount = 0 }: Partial<QueueReport>) =>
  `队伍数量${teamCount},匹配人数${memberCount}`;

export const askToLeaveQueue = () => baseTips.ask('正在匹配比赛,是否取消匹配并退出?');

/** Whether the player can enter a queue. He is told of what would keep him out of the battle: he would lose a match so. */
export async function mayQueueUp(): Promise<boolean> {
  const refusal = fullBagText();
  if (refusal) void baseTips.openView(refusal);
  return !refusal && (await partFromFriends());
}

/**
 * Servers let nobody queue up who is in a team of friends, as after a battle with them. Returns whether the player is free:
 * he is asked before he leaves others.
 */
async function partFromFriends(): Promise<boolean> {
  const team = battleServerData.getTeamData();
  if (team?.matchType !== MATCH_TYPE.NONE) return true;
  const isAlone = team.arrTeamStatusList.length < 2;
  if (!isAlone && !(await baseTips.ask('你还和朋友在一支队伍里，离开队伍去匹配吗?'))) return false;
  return Boolean(await request(null, () => leaveTeam(team)));
}

/** The player's data in the form that a match queue expects. */
export const matchRecord = (mapId: number, pvpLevel = 0): RoleMatchData => ({
  logicGroupId: 0,
  uin: roleServerData.getCurrentUin(),
  level: roleLevel(),
  vip: vipLevel(),
  name: roleServerData.getRoleData()?.roleName ?? '',
  pvpLevel,
  equipIds: equipServerData.getRoleWearEquipList(systemTimeMgr.systemTime).map(({ itemId }) => itemId),
  mapId,
  matchTime: 0,
  weight: 0,
  robot: 0,
});
