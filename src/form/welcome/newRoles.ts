/**
 * A server may call a role new only once, when it makes it, and give it its first cards only when it is asked for the data
 * of a new one. If the player comes no further than that, his device remembers it for the next try.
 */
import { local } from '../../core/local';
import type { Res } from '../../protocols';

const STORED_AS = 'newRoles';
const newRoles = () => local.getGlobalData<number[]>(STORED_AS) ?? [];

export function noteNewRole({ roleData, isNewRole }: Res<'logic/EntryLogic'>): void {
  if (roleData && isNewRole) local.setGlobalData(STORED_AS, [...newRoles(), roleData.uin]);
}

/** Whether the role is new, 1 or 0. Call this when its data are asked for: from then on, it is a role like any other. */
export function takeNewRole(uin: number): number {
  if (!newRoles().includes(uin)) return 0;
  local.setGlobalData(
    STORED_AS,
    newRoles().filter((one) => one !== uin),
  );
  return 1;
}
