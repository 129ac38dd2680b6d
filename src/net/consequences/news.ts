import type { Msg, MsgRoute } from '../../protocols';

/** A message, as a server would have sent it. */
export type News = { [R in MsgRoute]: readonly [route: R, message: Msg<R>] }[MsgRoute];

/** Tells of a record with some other fields. One that isn't known, or has these fields already, is no news. */
export function newsOfChange<T extends object>(
  known: T | null | undefined,
  fields: Partial<T>,
  tell: (changed: T) => News,
): News[] {
  if (!known || Object.entries(fields).every(([name, value]) => known[name as keyof T] === value)) return [];
  return [tell({ ...known, ...fields })];
}
