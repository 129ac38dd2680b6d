import { systemTimeMgr } from '../core/systemTimeMgr';
import { dateText } from '../core/timeUtil';
import { PUNISH_METHOD_TYPE } from '../define';
import type { RoleData } from '../protocols/records';

/** A punishment without an end lasts for ever. */
export const isPunished = (
  { punishMethod, validTime }: Pick<RoleData, 'punishMethod' | 'validTime'>,
  method: PUNISH_METHOD_TYPE,
  now = systemTimeMgr.systemTime,
): boolean => punishMethod === method && (!validTime || validTime >= now);

/** What a banned player is told; null for all others. */
export const banTextOf = (role: RoleData, now?: number): string | null =>
  isPunished(role, PUNISH_METHOD_TYPE.ACCOUNT_BANNED, now)
    ? `${role.uin}${role.punishComment}账号被封禁${dateText(role.validTime)} `
    : null;
