/** War orders: which of them the player sees. */
import { serverMidnight } from '../core/serverZone';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { ACTIVITY_AWARD_RECEIVE_STATUS, ARR_WAR_NEW_AWARD_LIST } from '../define';
import type { WarOrderAwardData } from '../protocols/records';
import { activityServerData } from './activityServerData';
import { roleServerData } from './roleServerData';

const NEW_ROLE_DAYS = 8;

const beginOfRole = () => roleServerData.getRoleData()?.buildTime || systemTimeMgr.systemTime;

export const newRoleOrder = (id: number) => ARR_WAR_NEW_AWARD_LIST.find(({ uniqueId }) => uniqueId === id);

/**
 * Whether the final award of an order for new roles waits to be taken. Some servers give it by itself with the other awards,
 * others only who asks for it, even if nothing else is left or reached.
 */
export const isFinalReady = ({ uniqueId, newAwardStatus }: WarOrderAwardData): boolean =>
  newAwardStatus === ACTIVITY_AWARD_RECEIVE_STATUS.RECEIVE_AWARD && newRoleOrder(uniqueId) !== undefined;

/** The last second of the orders for new roles. */
export const newRoleOrdersEnd = () => serverMidnight(NEW_ROLE_DAYS, beginOfRole()) - 1;

export const hasNewRoleOrders = (): boolean =>
  activityServerData.getWarOrderAwardDataList().some(({ uniqueId }) => newRoleOrder(uniqueId));

/**
 * The war orders that this player sees: new roles have three of their own, and all others the public ones. Some servers list
 * the next season's already, for which nobody must pay yet.
 */
export const warOrders = (): readonly { uniqueId: number; orderName: string }[] =>
  hasNewRoleOrders()
    ? ARR_WAR_NEW_AWARD_LIST
    : activityServerData.getWarOrderOpenDataList().filter(({ beginTime }) => !(beginTime > systemTimeMgr.systemTime));
