import type { ApiRoute, Msg, MsgRoute, Req, Res } from '../../protocols';

/** A message, as a server would have sent it. */
export type News = { [R in MsgRoute]: readonly [route: R, message: Msg<R>] }[MsgRoute];

/** By route: the news that a success brings, without those that the client has heard already. */
export type OwnNews = { readonly [R in ApiRoute]?: (request: Req<R>, reply: Res<R>) => News[] };

/** Tells of a record with some other fields. One that isn't known, or has these fields already, is no news. */
export function newsOfChange<T extends object>(
  known: T | null | undefined,
  fields: Partial<T>,
  tell: (changed: T) => News,
): News[] {
  if (!known || Object.entries(fields).every(([name, value]) => known[name as keyof T] === value)) return [];
  return [tell({ ...known, ...fields })];
}
