/** How long the hidden activity is open: a player's first recharge unlocks it and its treasure for some days. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';

/** The usual id of the hidden activity's treasure, for servers that list it only once it is unlocked. */
export const HIDDEN_TREASURE_ID = 8;

const endTime = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.HIDDEN_TASK_TIME);

export const isHiddenUnlocked = (): boolean => endTime() > 0;

/** The time left, in words; undefined while the activity is locked. */
export function hiddenTimeLeft(): string | undefined {
  return isHiddenUnlocked() ? `剩余时间${TimeUtil.formatSpan(endTime() - systemTimeMgr.systemTime)}` : undefined;
}
