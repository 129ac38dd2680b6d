import type { ApiRoute } from '../protocols';
import {
  type Args,
  type FieldReplyOf,
  type FieldReplyRoute,
  fieldOf,
  onlyAsks,
  requestOf,
  routesOfServer,
  type Whole,
  wantedFields,
} from '../protocols/calls';
import type { BaseClient } from './BaseClient';
import type { ServerCalls } from './calls';
import { patiently } from './patiently';
import type { CallResult } from './rpc/frames';
import { refusalAsReply } from './success';

/** The result of a call's method. */
export type Reply<R extends ApiRoute> = Promise<CallResult<Whole<R>>>;
/** The result if callers only need one field of the reply. Undefined means that the call failed. */
export type Field<R extends FieldReplyRoute> = Promise<FieldReplyOf<R> | undefined>;

/** The name of the method that makes a call: `ApiCardUpgrade` for "logic/card/CardUpgrade". */
export const operationName = (route: string) => `Api${route.slice(route.lastIndexOf('/') + 1)}`;

/** A server's calls, without those such as "logic/LogicBind" that only belong to connecting. */
export const areaCalls = (server: string) => routesOfServer(server).filter((route) => route.split('/').length > 2);

export const isFieldReply = (route: ApiRoute): route is FieldReplyRoute => route in wantedFields;

/**
 * Lists may be long, and rankings slow to make: such a reply still counts when it comes after the time-out. Who changes
 * something hears of a lost reply at once.
 */
export async function callField<R extends FieldReplyRoute>(client: BaseClient, route: R, args: Args<R>): Field<R> {
  const call = client.call(route, requestOf(route, args));
  const result = refusalAsReply(await (onlyAsks(route) ? patiently(call) : call));
  return result.isSucc ? fieldOf(route, result.res) : undefined;
}

type ClientClass = abstract new (...args: never[]) => BaseClient;

/**
 * Makes a base class with a method for every call of a server. Clients only write the methods that do more than pass
 * their arguments on. The methods' types are in `calls.ts`.
 */
export function withCalls<Base extends ClientClass, Server extends keyof ServerCalls>(Base: Base, server: Server) {
  abstract class CallingClient extends (Base as ClientClass) {}
  for (const route of areaCalls(server)) {
    const operation = function (this: BaseClient, ...given: unknown[]) {
      const args = given as never;
      return isFieldReply(route) ? callField(this, route, args) : this.call(route, requestOf(route, args));
    };
    Object.defineProperty(CallingClient.prototype, operationName(route), { value: operation, writable: true });
  }
  return CallingClient as unknown as abstract new (
    ...args: ConstructorParameters<Base>
  ) => InstanceType<Base> & ServerCalls[Server];
}
