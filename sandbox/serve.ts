/**
 * Features register here how they answer the clients' calls, each in a file of its own. `areas.ts` lists these files.
 *
 *     serve('logic/mail/GetMailDataListByUin', (request, player) => ({ code: GAME_CODE.SUCCESS, arrMailDataList: [] }));
 *
 * Changes are sent with `player.push(route, message)`, either at once or, in a `later` step, after the reply. Clients
 * must cope with both orders, and tests use both. Calls that no feature answers are refused.
 */
import type { GAME_CODE } from '../src/define';
import type { ApiRoute, Msg, MsgRoute, Req, Res } from '../src/protocols';
import { emptyOf } from '../src/protocols/calls';
import { schemaPath } from '../src/protocols/proto';
import type { Connection } from './Connection';
import type { RoleKind } from './demoAccounts';
import type { Player } from './Player';
import type { World } from './World';

/** A reply, or its code alone. */
export type Answer<R extends ApiRoute> = Res<R> | GAME_CODE;

/** Thrown by routes whose reply has no way to say no: the call fails with these words. */
export class Refusal extends Error {}

/** Runs a step after the reply was sent. By then the call has made all its changes. */
export type Later = (step: () => void) => void;

/** Where a call came from. Calls over HTTP have no connection. */
export interface Caller {
  world: World;
  /** The address under which the client reached us. */
  host: string;
  /** The network address of the client's machine. */
  address?: string;
  connection: Connection | null;
}

export type ServerName = 'logic' | 'room' | 'team' | 'comm';

export interface Handler {
  /** Whether only players who have logged in may call. */
  forPlayers: boolean;
  run(request: unknown, caller: Caller | Player, later: Later): unknown;
}

export const handlers = new Map<string, Handler>();
export const listeners = new Map<string, (message: unknown, player: Player) => void>();
const seedSteps: ((player: Player, kind: RoleKind) => void)[] = [];
const stepsBefore: ((player: Player) => void)[] = [];
const stepsAfter: ((player: Player) => void)[] = [];
const loginSteps: ((player: Player) => void)[] = [];
const enterSteps: Record<ServerName, ((player: Player) => void)[]> = { logic: [], room: [], team: [], comm: [] };
const leaveSteps: Record<ServerName, ((player: Player) => void)[]> = { logic: [], room: [], team: [], comm: [] };

function register<T>(table: Map<string, T>, route: string, entry: T): void {
  if (table.has(route)) throw new Error(`Two features answer "${route}".`);
  table.set(route, entry);
}

/** Routes whose caller is a player. The hall doesn't know who calls. */
type PlayerRoute = Exclude<ApiRoute, `hall/${string}`>;

/** Answers a call of a player who has logged in. */
export function serve<R extends PlayerRoute>(
  route: R,
  run: (request: Req<R>, player: Player, later: Later) => Answer<R> | Promise<Answer<R>>,
): void {
  const answer: typeof run = (request, player, later) => {
    if (route.startsWith('logic/')) {
      for (const step of stepsBefore) step(player);
      for (const step of stepsAfter) later(() => step(player));
    }
    return run(request, player, later);
  };
  register(handlers, route, { forPlayers: true, run: answer as Handler['run'] });
}

/** Registers a step that runs before the logic server answers a player's call. */
export function beforeCalls(step: (player: Player) => void): void {
  stepsBefore.push(step);
}

/** Registers a step that runs after each reply of the logic server, whatever the call was about. */
export function afterCalls(step: (player: Player) => void): void {
  stepsAfter.push(step);
}

/** Answers a call of anybody, logged in or not: logins, and what the hall tells everybody. */
export function serveAnyone<R extends ApiRoute>(
  route: R,
  run: (request: Req<R>, caller: Caller, later: Later) => Answer<R> | Promise<Answer<R>>,
): void {
  register(handlers, route, { forPlayers: false, run: run as Handler['run'] });
}

/** Answers calls with success and empty fields, where the stand-in has nothing to tell. */
export function serveEmpty(...routes: PlayerRoute[]): void {
  for (const route of routes) {
    serve(route, (_request, { world }) => {
      const type = world.proto.types[schemaPath(route, 'Res')];
      const fields = type?.type === 'Interface' ? (type.properties ?? []) : [];
      return Object.fromEntries(fields.map((field) => [field.name, emptyOf(field.type)])) as Res<typeof route>;
    });
  }
}

/** Receives a message from a player. It has no reply. */
export function hear<R extends MsgRoute>(route: R, run: (message: Msg<R>, player: Player) => void): void {
  register(listeners, route, run as (message: unknown, player: Player) => void);
}

/** Registers what a feature gives to a new role. The tables are loaded by then, and nothing needs to be pushed. */
export function onSeed(step: (player: Player, kind: RoleKind) => void): void {
  seedSteps.push(step);
}

export function seed(player: Player, kind: RoleKind): void {
  for (const step of seedSteps) step(player, kind);
}

/** Registers what a feature pushes at a login, after the role and its counters. It may run again at any time. */
export function onLogin(step: (player: Player) => void): void {
  loginSteps.push(step);
}

export function pushFeatures(player: Player): void {
  for (const step of loginSteps) step(player);
}

/** Registers a step for when a player has connected to a server, at his login or after a lost connection. */
export function onEnter(server: ServerName, step: (player: Player) => void): void {
  enterSteps[server].push(step);
}

export function greet(server: ServerName, player: Player): void {
  for (const step of enterSteps[server]) step(player);
}

/** Registers a step for when a player's connection to a server has ended. */
export function onLeave(server: ServerName, step: (player: Player) => void): void {
  leaveSteps[server].push(step);
}

export function leave(server: ServerName, player: Player): void {
  for (const step of leaveSteps[server]) step(player);
}
