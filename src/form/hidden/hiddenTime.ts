/** The first recharge unlocks the hidden activity and its treasure, for some days. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';

/** The treasure's id in the table. */
export const HIDDEN_TREASURE_ID = 8;

const endTime = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.HIDDEN_TASK_TIME);

export const isHiddenUnlocked = (): boolean => endTime() > 0;

/** None while it is locked. */
export function hiddenTimeLeft(): string | undefined {
  return isHiddenUnlocked() ? `剩余时间${TimeUtil.formatSpan(endTime() - systemTimeMgr.systemTime)}` : undefined;
}
