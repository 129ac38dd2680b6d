/** Tells which activities are open to this player now. */
import { systemTimeMgr } from '../core/systemTimeMgr';
import { DAY, TimeUtil } from '../core/timeUtil';
import { ACTIVITY_ID } from '../define';
import { ACTIVITY_INDEX } from '../define/client';
import { accountServerData } from './accountServerData';
import { activityServerData } from './activityServerData';
import { roleServerData } from './roleServerData';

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
