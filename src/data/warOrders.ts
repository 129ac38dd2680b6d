/** War orders: which of them the player sees, and whether he has paid for them. */
import { type ActivityWindow, analysesActivityConfig } from '../config/analysesActivityConfig';
import { serverMidnight } from '../core/serverZone';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { ACTIVITY_AWARD_RECEIVE_STATUS, ARR_WAR_NEW_AWARD_LIST, RECHARGE_TYPE } from '../define';
import type { WarOrderAwardData } from '../protocols/records';
import { activityServerData } from './activityServerData';
import { readTag } from './billTags';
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

/**
 * Whether the player has the orders for new roles now. Their records alone don't tell: a server may keep them when these
 * days are over, and may begin them only with the first progress.
 */
export function hasNewRoleOrders(): boolean {
  if (systemTimeMgr.systemTime > newRoleOrdersEnd()) return false;
  const records = activityServerData.getWarOrderAwardDataList();
  return !records.length || records.some(({ uniqueId }) => newRoleOrder(uniqueId));
}

/**
 * The war orders that this player sees: new roles have three of their own, and all others the public ones. Some servers list
 * the next season's already, for which nobody must pay yet.
 */
export const warOrders = (): readonly { uniqueId: number; orderName: string }[] =>
  hasNewRoleOrders()
    ? ARR_WAR_NEW_AWARD_LIST
    : activityServerData.getWarOrderOpenDataList().filter(({ beginTime }) => !(beginTime > systemTimeMgr.systemTime));

const recordsOf = (uniqueId: number) => activityServerData.getWarOrderAwardDataListByUid(uniqueId);
/** A public order comes again in each season. */
const beginOf = (uniqueId: number) => activityServerData.getWarOrderOpenDataByUid(uniqueId)?.beginTime ?? beginOfRole();

/** Whether the order's paid awards are unlocked. While it has no records, only its bill tells. */
export function isOrderPaid(uniqueId: number): boolean {
  const records = recordsOf(uniqueId);
  if (records.length) return records.some(({ rechargeValue, rechargeTime }) => rechargeValue > 0 || rechargeTime > 0);
  const info = analysesActivityConfig.getWarOrderInfoByUid(uniqueId);
  if (!info) return false;
  const offer = [info.activityId, uniqueId, RECHARGE_TYPE.RMB] as const;
  // The operator may have changed the price since.
  const prices = activityServerData.getRechargeDataList().map(({ billTag }) => readTag(billTag).yuan);
  return prices.some(
    (yuan) => activityServerData.getRechargeDataListByPayRmb(beginOf(uniqueId), Infinity, yuan, ...offer).length > 0,
  );
}

/** The times whose bills `isOrderPaid` needs. */
export const timesToBill = (): ActivityWindow[] =>
  warOrders()
    .filter(({ uniqueId }) => !recordsOf(uniqueId).length)
    .map(({ uniqueId }) => ({ beginTime: beginOf(uniqueId), endTime: systemTimeMgr.systemTime }));
