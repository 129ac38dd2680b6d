/**
 * A server says only once that it has just made a role, or has one in its archive, and gives the role its first cards or its
 * old ones when it is told so as it is asked for the role's data. Until it has answered that, the device remembers it.
 */
import { local } from '../../core/local';
import type { Res } from '../../protocols';

interface Origin {
  isNewRole: number;
  isHistoryRole: number;
}

const STORED_AS = 'newRoles';
const origins = () => local.getGlobalData<Record<number, Origin>>(STORED_AS) ?? {};

export function noteOrigin({ roleData, isNewRole = 0, isHistoryRole = 0 }: Res<'logic/EntryLogic'>): void {
  if (roleData && (isNewRole || isHistoryRole))
    local.setGlobalData(STORED_AS, { ...origins(), [roleData.uin]: { isNewRole, isHistoryRole } });
}

export const originOf = (uin: number): Origin => origins()[uin] ?? { isNewRole: 0, isHistoryRole: 0 };

/** Call this when the server has answered with the role's data: from then on it is a role like any other. */
export function forgetOrigin(uin: number): void {
  const { [uin]: known, ...others } = origins();
  if (known) local.setGlobalData(STORED_AS, others);
}
