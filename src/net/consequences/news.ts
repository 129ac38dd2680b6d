import type { Msg, MsgRoute } from '../../protocols';

/** A message, as a server would have sent it. */
export type News = { [R in MsgRoute]: readonly [route: R, message: Msg<R>] }[MsgRoute];
