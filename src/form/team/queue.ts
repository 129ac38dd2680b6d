/** Helpers for the screens of the two match queues, in `four/` and `match/`. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { equipServerData } from '../../data/equipServerData';
import { roleLevel, roleServerData, vipLevel } from '../../data/roleServerData';
import { baseTips } from '../../dialog/messageBox';
import type { Msg } from '../../protocols';
import type { RoleMatchData } from '../../protocols/records';

export type QueueReport = Msg<'team/notify/NotifyTeamMatchMember'>;

export const queueText = ({ teamCount = 0, memberCount = 0 }: Partial<QueueReport>) =>
  `队伍数量${teamCount},匹配人数${memberCount}`;

export const askToLeaveQueue = () => baseTips.ask('正在匹配比赛,是否取消匹配并退出?');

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
