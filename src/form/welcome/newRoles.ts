/**
 * A server may say only once that it has just made a role, or has one in its archive, and give the role its first cards or
 * its old ones only when it is told so as it is asked for the role's data. If the player comes no further than the entry,
 * his device remembers it for the next try.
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

/** Call this when the role's data are asked for: unless the server refuses that, it is a role like any other from then on. */
export function takeOrigin(uin: number): Origin {
  const { [uin]: origin, ...others } = origins();
  if (origin) local.setGlobalData(STORED_AS, others);
  return origin ?? { isNewRole: 0, isHistoryRole: 0 };
}
