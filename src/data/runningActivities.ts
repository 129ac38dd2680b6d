/** Tells which activities are open to this player now. */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { DAY, TimeUtil } from '../core/timeUtil';
import { ACTIVITY_ID, ACTIVITY_VERIFY_TYPE as VERIFY } from '../define';
import { ACTIVITY_INDEX } from '../define/client';
import { accountServerData } from './accountServerData';
import { activityServerData } from './activityServerData';
import { roleLevel, roleServerData } from './roleServerData';

const LOGIN_AWARD_SECONDS = 11 * DAY;

/** Whether the player still sees his login awards, which are only for the first days after a role was created. */
export const hasLoginAward = () =>
  (roleServerData.getRoleData()?.buildTime || TimeUtil.systemTime()) + LOGIN_AWARD_SECONDS > systemTimeMgr.systemTime;

export const isRunning = (activityId: number, activityIndex: number) =>
  activityServerData.getGameActivityDataByActivityIndex(activityId, activityIndex) !== undefined;

/** Whether a season of the floating islands is running. The islands are closed between seasons. */
export const isFusionSeason = () =>
  accountServerData.getCurrentGroup() !== undefined &&
  isRunning(ACTIVITY_ID.PASS_RANK, ACTIVITY_INDEX.PASS_RANK.FUSION);

const isOnInNewGroup = (activityId: number, activityIndex: number) =>
  activityServerData
    .getOpenGroupActivityDataList(accountServerData.getOpenGroupDay())
    .some((activity) => activity.activityId === activityId && activity.activityIndex === activityIndex);

/** Some competitions are only for players of certain levels. */
function isForHisLevel(activityId: number, activityIndex: number): boolean {
  const info = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, activityIndex);
  const { [VERIFY.LIMIT_LEVEL]: lowest = 0, [VERIFY.MAX_LEVEL]: highest = 0 } = info?.verifyActivityValues ?? {};
  const level = roleLevel();
  return lowest <= level && (!highest || level <= highest);
}

export function isOnFor(activityId: number, activityIndex: number): boolean {
  if (activityId === ACTIVITY_ID.OPEN_LOGIN) return hasLoginAward();
  const isOn = isRunning(activityId, activityIndex) || isOnInNewGroup(activityId, activityIndex);
  return isOn && isForHisLevel(activityId, activityIndex);
}
