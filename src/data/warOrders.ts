/** War orders: which of them the player sees, and what he can claim in them. */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import { ACTIVITY_AWARD_RECEIVE_STATUS, ARR_WAR_NEW_AWARD_LIST } from '../define';
import type { WarOrderAwardData } from '../protocols/records';
import { activityServerData } from './activityServerData';
import { roleServerData } from './roleServerData';

const NEW_ROLE_DAYS = 8;

export const newRoleOrder = (id: number) => ARR_WAR_NEW_AWARD_LIST.find(({ uniqueId }) => uniqueId === id);

/** The last second in which the orders for new roles are sold. */
export const newRoleOrdersEnd = () =>
  TimeUtil.systemZeroTime(NEW_ROLE_DAYS, roleServerData.getRoleData()?.buildTime) - 1;

/** The steps of an order that have an award to claim. */
export const claimableSteps = (uniqueId: number): WarOrderAwardData[] =>
  activityServerData.getWarOrderAwardDataListByUid(uniqueId).filter((record) => {
    const step = analysesActivityConfig.getWarOrderAwardByIndex(uniqueId, record.awardIndex);
    const status = step && analysesActivityConfig.checkWarOrderAwardStatus(record, step);
    return status === ACTIVITY_AWARD_RECEIVE_STATUS.RECEIVE_AWARD;
  });

/** New roles have three orders of their own. After their first days, these stay while something in them can be claimed. */
export function hasNewRoleOrders(): boolean {
  const records = activityServerData.getWarOrderAwardDataList().filter(({ uniqueId }) => newRoleOrder(uniqueId));
  const isNew = systemTimeMgr.systemTime <= newRoleOrdersEnd();
  return isNew ? records.length > 0 : records.some(({ uniqueId }) => claimableSteps(uniqueId).length > 0);
}

/** The war orders that this player sees: those for new roles, or else the public ones. */
export const warOrders = (): readonly { uniqueId: number; orderName: string }[] =>
  hasNewRoleOrders() ? ARR_WAR_NEW_AWARD_LIST : activityServerData.getWarOrderOpenDataList();
