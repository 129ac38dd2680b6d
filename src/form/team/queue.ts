/** Helpers for the screens of the two match queues, in `four/` and `match/`. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { equipServerData } from '../../data/equipServerData';
import { roleLevel, roleServerData, vipLevel } from '../../data/roleServerData';
import type { Msg } from '../../protocols';
import type { RoleMatchData, TeamData } from '../../protocols/records';
import { baseTips } from '../tips/messageBox';

export type QueueReport = Msg<'team/notify/NotifyTeamMatchMember'>;

/** Hours of the day, written as '08:00:00'. */
export interface Hours {
  startData: string;
  endData: string;
}

export const isMe = (who?: { uin: number } | null) => who?.uin === roleServerData.getCurrentUin();

export const listsMe = (team?: TeamData | null) => team?.arrTeamStatusList.some(isMe) ?? false;

export const queueText = ({ teamCount = 0, memberCount = 0 }: Partial<QueueReport>) =>
  `队伍数量${teamCount},匹配人数${memberCount}`;

export const hoursText = ({ startData, endData }: Hours) => `活动时间:${startData}-${endData}`;

/** Whether it is now within these hours of the day, by the server's clock. The first second always counts. */
export function isWithin({ startData, endData }: Hours, lastSecond: 'counts' | 'is over' = 'counts'): boolean {
  const now = Math.floor(systemTimeMgr.systemTime);
  const second = now - TimeUtil.systemZeroTime(0, now);
  const last = TimeUtil.formatHourTimeStr(endData) - (lastSecond === 'counts' ? 0 : 1);
  return TimeUtil.formatHourTimeStr(startData) <= second && second <= last;
}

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
