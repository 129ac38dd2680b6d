import { comm } from './comm';
import { code } from './fields';
import { hall } from './hall';
import { logic } from './logic';
import { protoOf } from './proto';
import { room } from './room';
import { api, type Fields, type RecordOf } from './schema';
import { team } from './team';

export * from './records';

/** All calls and messages that the client uses. */
export const services = {
  comm,
  hall,
  logic,
  room,
  team,
  static: { Img: api(446, [], [code]) },
  Heartbeat: api(431, [], [code]),
};

export const serviceProto = protoOf(services);

type Services = typeof services;

type Routes<Tree, Kind> = {
  [N in keyof Tree & string]: Tree[N] extends { kind: infer K }
    ? K extends Kind
      ? N
      : never
    : `${N}/${Routes<Tree[N], Kind>}`;
}[keyof Tree & string];

export type ApiRoute = Routes<Services, 'api'>;
export type MsgRoute = Routes<Services, 'msg'>;

type At<Tree, Route> = Route extends keyof Tree
  ? Tree[Route]
  : Route extends `${infer Folder}/${infer Rest}`
    ? Folder extends keyof Tree
      ? At<Tree[Folder], Rest>
      : never
    : never;

/** The fields of a call's request. Their order is that of the arguments of the client's method. */
export type ReqFields<R extends ApiRoute> = At<Services, R> extends { req: infer F extends Fields } ? F : never;
type ResFields<R extends ApiRoute> = At<Services, R> extends { res: infer F extends Fields } ? F : never;
type MsgFields<R extends MsgRoute> = At<Services, R> extends { body: infer F extends Fields } ? F : never;

/** The request of a call: `Req<'logic/card/CardUpgrade'>`. */
export type Req<R extends ApiRoute> = RecordOf<ReqFields<R>>;
/** The reply to a call. */
export type Res<R extends ApiRoute> = RecordOf<ResFields<R>>;
/** The body of a message. */
export type Msg<R extends MsgRoute> = RecordOf<MsgFields<R>>;
