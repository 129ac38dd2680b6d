import { EventListener } from '../core/EventListener';
import type { Events } from '../core/events';
import { news } from '../core/news';
import { TimeUtil } from '../core/timeUtil';
import { GAME_CODE } from '../define';
import { FORM_EVENT, type SERVER_TYPE } from '../define/client';
import { type ApiRoute, type Req, type Res, serviceProto } from '../protocols';
import { onlyAsks, type Whole, wholeReply } from '../protocols/calls';
import { type Consequence, consequences, isDoneBefore } from './consequences';
import { telling } from './consequences/telling';
import { netEnvironment, spreadTime } from './environment';
import { OpenPayments } from './OpenPayments';
import { failed } from './rpc/client';
import { notConnected } from './rpc/error';
import type { CallResult } from './rpc/frames';
import { type ConnectResult, RpcSocketClient } from './rpc/socketClient';
import { succeeded, understood } from './success';
import { UnheardCalls } from './UnheardCalls';

const CALL_TIMEOUT_MS = 4000;
/** Both in milliseconds. */
const HEARTBEAT = { interval: 8000, timeout: 5000 };
const MAX_BINDS = 10;
/** How often a client that has to wait looks whether it may reconnect. */
const LOOK_EVERY_MS = 1000;
/** Seconds for which a bind counts. A phone loses its line in each tunnel, and whenever it is locked. */
export const BINDS_COUNT_FOR = 3 * 60;

/** Both delays are in milliseconds. */
const firstReconnectDelay = () => spreadTime(2000, 5000);
export const reconnectDelay = () => spreadTime(10_000, 15_000);

/** Milliseconds from the start of an attempt to the next one that a player may ask for. */
const NEXT_AFTER_MS = 2000;
/** A connect that is still under way after this time may hang, and the player can end it. The next one gets twice as long. */
const STUCK_AFTER_MS = 4000;

/** The first argument of the event `LOGIC_MESSAGE_INFO`. */
export const LOGIC_MESSAGE = { RECONNECTING: 1, CONNECTED: 2, LOGIN_AGAIN: 3 };

/** The result of telling the server, after a reconnect, who the player is. Only `failed` is worth another try. */
export type Resumed = 'done' | 'failed' | 'refused';

/** A reconnect in progress. `wake` ends the wait before the next attempt. */
interface Reconnecting {
  wake(): void;
}

/** The base of the logic, room, team and comm clients: each has one connection, and reconnects when it is lost. */
export abstract class BaseClient {
  /** The connection of the latest `start`. */
  wsClient: RpcSocketClient | null = null;
  connected = false;
  /** Failed attempts since the last connection. */
  reconnectAttempts = 0;
  token?: string;
  groupId?: number;
  logicGroupId?: number;
  /** While this is true, the client does not reconnect. */
  kickAccountStatus = false;
  /** Whether the network has turned out to be unstable. If the next loss comes soon, the client gives up. */
  activeClose = false;
  reconnectServerFunction: (() => Promise<Resumed>) | null = null;

  /** How often the connection was bound in the last three minutes. */
  get bindServerCount(): number {
    return this.recentBinds().length;
  }

  /** Whether there will be no connection before the next login. */
  get isGivenUp(): boolean {
    return this.kickAccountStatus && !this.connected;
  }

  private readonly unheard = new UnheardCalls();
  private readonly payments = new OpenPayments();

  /** By the device's date, in seconds: other clocks may stand still while the device sleeps. */
  private bindTimes: number[] = [];
  private reconnecting: Reconnecting | null = null;
  /** When the latest attempt began, by the clock of `netEnvironment`. */
  private triedAt = 0;
  private stuckAfter = STUCK_AFTER_MS;
  private starting: Promise<ConnectResult> | null = null;
  private hadUnreadable = false;

  constructor(readonly serverType: SERVER_TYPE) {}

  /** Opens a new connection and closes the previous one. */
  async start(host: string, port: number): Promise<ConnectResult> {
    this.connected = false;
    this.kickAccountStatus = false;
    this.activeClose = false;
    this.bindTimes = [];
    this.unheard.clear();
    this.payments.clear();
    this.reconnecting = null;
    this.reconnectServerFunction = () => this.reconnectServerCallBack();
    this.connectServer(serverUrl(host, port));
    this.monitorWsClient();
    this.listenMessages(this.wsClient!);
    const starting = this.wsClient!.connect();
    this.starting = starting;
    const result = await starting;
    if (this.starting === starting) this.starting = null;
    return result;
  }

  /** Closes the connection. With `kicked`, the client does not reconnect. */
  async stop(kicked = false): Promise<void> {
    this.connected = false;
    this.kickAccountStatus = kicked;
    this.reconnecting = null;
    // The next login may be another player's.
    if (kicked) this.groupId = undefined;
    await this.wsClient?.disconnect();
  }

  /**
   * For what takes long after a login: returns a function that tells whether that login is over, since the player was
   * logged out, and perhaps has come back by a new one. A line that is lost for a while ends nothing.
   */
  watchSession(): () => boolean {
    const { wsClient } = this;
    return () => this.isGivenUp || this.wsClient !== wsClient;
  }

  /** Never throws. Without a connection it returns a failure at once. */
  call<R extends ApiRoute>(route: R, request: Req<R>): Promise<CallResult<Whole<R>>> {
    const send = () => this.send(route, request);
    return doesSpend(route, request) ? this.payments.pay(route, request, send) : send();
  }

  private async send<R extends ApiRoute>(route: R, request: Req<R>): Promise<CallResult<Whole<R>>> {
    if (!this.wsClient) return failed(notConnected());
    const take = this.listener(route, request);
    const result = take(await this.wsClient.call(route, request));
    const isRepeat = !onlyAsks(route) && this.unheard.note(route, request, result);
    if (isRepeat) return { ...result, isRepeat };
    if (result.isSucc || !result.late) return result;
    const late = result.late.then((answer) => {
      this.unheard.forget(route, request);
      return take(answer);
    });
    return { ...result, late };
  }

  /**
   * Call this before a call, since what the client knows then counts. The function that it returns acts on the answer, by
   * the call's row in `consequences`.
   */
  private listener<R extends ApiRoute>(route: R, request: Req<R>) {
    const row: Consequence<R> | undefined = consequences[route];
    const isPaid = doesSpend(route, request);
    const untilTold = telling(row, request, this.watchSession());
    return (answer: CallResult<Res<R>>): CallResult<Whole<R>> => {
      const result = understood(route, answer);
      this.learn(route, request, result);
      const told = succeeded(result) ? untilTold(result.res) : undefined;
      return { ...result, ...(isPaid && { spends: true }), ...(told && { told }) };
    };
  }

  /** Tells the rest of the game what follows from a success, or from a refusal that says that it is so already. */
  private learn<R extends ApiRoute>(route: R, request: Req<R>, result: CallResult<Whole<R>>): void {
    // Not after other refusals: `news` makes screens redraw, and some screens then repeat their call, which would never
    // end.
    if (!succeeded(result) && !isDoneBefore(route, result)) return;
    const reply = succeeded(result) ? result.res : wholeReply(route, { code: GAME_CODE.SUCCESS });
    for (const [told, message] of consequences[route]?.learns?.(request, reply) ?? [])
      this.wsClient!.deliver(told, message);
    news.note(route);
  }

  connectServer(server: string): void {
    const { clock, createSocket } = netEnvironment();
    const earlier = this.wsClient;
    const options = { proto: serviceProto, server, clock, timeout: CALL_TIMEOUT_MS, heartbeat: HEARTBEAT };
    this.wsClient = new RpcSocketClient(options, createSocket());
    // Lets each connect go on: a hook that returned nothing would stop it.
    this.wsClient.preConnectHooks.push((input) => input);
    void earlier?.disconnect();
  }

  /** Reacts to what happens to the connection, until another one replaces it. */
  monitorWsClient(): void {
    const connection = this.wsClient!;
    const follow =
      (step: () => void) =>
      <T>(input: T): T => {
        if (this.wsClient === connection) step();
        return input;
      };
    connection.postConnectHooks.push(follow(() => this.afterConnect()));
    connection.postDisconnectHooks.push(follow(() => this.afterDisconnect()));
    connection.unreadableHooks.push(follow(() => this.afterUnreadable()));
  }

  /**
   * Tries until the server accepts or refuses the player. Resolves to null if the client is stopped or started again
   * meanwhile.
   */
  async reconnectServer(connection: RpcSocketClient, delay = 0): Promise<ConnectResult | null> {
    const loop: Reconnecting = { wake() {} };
    const isOver = () => this.reconnecting !== loop || this.wsClient !== connection;
    this.reconnecting = loop;
    if (delay > 0) await this.wait(loop, delay);
    while (!isOver()) {
      if (this.hasToWait) {
        await this.wait(loop, LOOK_EVERY_MS);
        continue;
      }
      this.triedAt = netEnvironment().clock.now();
      const result = await connection.connect();
      if (isOver()) break;
      const resumed = result.isSucc ? await this.reconnectServerFunction!() : 'failed';
      if (isOver()) break;
      if (resumed !== 'failed') {
        this.reconnecting = null;
        this.afterResume(resumed);
        return result;
      }
      this.countFailedReconnect();
      await this.wait(loop, reconnectDelay());
    }
    return null;
  }

  /**
   * Does not wait for the next attempt, since the player asks for it or his device has a network again. Once a server has
   * the line, this changes nothing: it decides when it takes the player.
   */
  async reconnectNow(): Promise<void> {
    const { reconnecting, wsClient } = this;
    if (!reconnecting || this.connected) return;
    await this.untilTriedFor(NEXT_AFTER_MS);
    if (wsClient!.status === 'OPENING') await this.untilTriedFor(this.stuckAfter);
    // Of several taps, the first one begins the next attempt.
    if (this.reconnecting !== reconnecting || this.connected) return;
    if (wsClient!.status === 'OPENING') {
      this.stuckAfter *= 2;
      wsClient!.stopConnecting();
    }
    void this.reconnectServer(wsClient!);
  }

  private untilTriedFor(ms: number): Promise<void> {
    const { clock } = netEnvironment();
    return new Promise((resolve) => clock.after(Math.max(0, this.triedAt + ms - clock.now()), resolve));
  }

  /** Whether a reconnect has to wait for another server. */
  protected get hasToWait(): boolean {
    return false;
  }

  /** Connects because the server is needed now. Joins an attempt that is already running. */
  protected async connectOnDemand(host: string, port: number): Promise<boolean> {
    if (this.connected) return true;
    if (this.reconnecting && this.wsClient) {
      if (this.hasToWait) return false;
      this.reconnecting.wake();
      return (await this.wsClient.connect()).isSucc;
    }
    return (await (this.starting ?? this.start(host, port))).isSucc;
  }

  /** Tells the server after a reconnect who the player is. Each client has its own way. */
  async reconnectServerCallBack(): Promise<Resumed> {
    return 'done';
  }

  protected afterResume(_resumed: Resumed): void {}

  /**
   * Call this if the first attempt to connect or enter has failed: the client then tries again, as after a lost
   * connection.
   */
  protected keepTrying(): void {
    if (this.wsClient && !this.reconnecting && !this.kickAccountStatus)
      void this.reconnectServer(this.wsClient, reconnectDelay());
  }

  /** Registers the handlers of the server's messages. */
  protected listenMessages(_connection: RpcSocketClient): void {}

  /** Runs when the connection has opened, before the code that awaits the connection continues. */
  protected afterConnect(): void {
    this.connected = true;
    this.stuckAfter = STUCK_AFTER_MS;
    this.reconnectAttempts = 0;
    this.hadUnreadable = false;
  }

  protected afterDisconnect(): void {
    const wasStopped = !this.connected;
    // While a server starts, a gateway may take the line in its place. That says nothing of the player's network.
    const wasServerThere = this.wsClient!.hasHeard;
    this.connected = false;
    this.reconnecting = null;
    if (!wasServerThere) this.bindTimes.pop();
    if (this.activeClose && this.isOverBindLimit) this.kickAccountStatus = true;
    if (this.kickAccountStatus) {
      if (!wasStopped) this.reportGivenUp();
      return;
    }
    if (!wasServerThere) this.countFailedReconnect();
    void this.reconnectServer(this.wsClient!, wasServerThere ? firstReconnectDelay() : reconnectDelay());
  }

  /**
   * A message could not be read and is lost, so the client acts as after a reconnect. Only once for each connection,
   * since a server with a newer protocol may send such messages all the time.
   */
  private afterUnreadable(): void {
    if (this.hadUnreadable) return;
    this.hadUnreadable = true;
    void this.reconnectServer(this.wsClient!);
  }

  private countFailedReconnect(): void {
    this.reconnectAttempts += 1;
    this.reportFailedReconnect();
  }

  protected reportFailedReconnect(): void {}

  /** Called when the client has stopped trying to reconnect. */
  protected reportGivenUp(): void {
    this.askToLogIn();
  }

  protected askToLogIn(): void {
    this.announce(FORM_EVENT.LOGIC_MESSAGE_INFO, LOGIC_MESSAGE.LOGIN_AGAIN, '检测到游戏网络不稳定，请重新登录游戏');
  }

  /** Sends an event. An error in a listener is only logged, so that it cannot stop a reconnect. */
  protected announce<Name extends keyof Events>(event: Name, ...args: Events[Name]): void {
    try {
      EventListener.emit(event, ...args);
    } catch (error) {
      console.error(event, error);
    }
  }

  /** After too many binds the network counts as unstable, and the client does not reconnect after the next loss. */
  protected countBind(): void {
    this.activeClose = this.isOverBindLimit;
    this.bindTimes = [...this.recentBinds(), TimeUtil.getTimestamp()];
  }

  protected get isOverBindLimit(): boolean {
    return this.bindServerCount > MAX_BINDS;
  }

  /** `abs`, because the date may have been set back. */
  private recentBinds(): number[] {
    const now = TimeUtil.getTimestamp();
    return this.bindTimes.filter((time) => Math.abs(now - time) < BINDS_COUNT_FOR);
  }

  /** The request that tells a server which player this connection belongs to; null before a server group is entered. */
  protected bindRequest(uin: number) {
    const { token = '', groupId, logicGroupId = 0 } = this;
    return groupId ? { token, groupId, logicGroupId, uin } : null;
  }

  private wait(loop: Reconnecting, ms: number): Promise<void> {
    return new Promise((resolve) => {
      const cancel = netEnvironment().clock.after(ms, resolve);
      loop.wake = () => {
        cancel();
        resolve();
      };
    });
  }
}

function doesSpend<R extends ApiRoute>(route: R, request: Req<R>): boolean {
  const row: Consequence<R> | undefined = consequences[route];
  return typeof row?.spends === 'function' ? row.spends(request) : (row?.spends ?? false);
}

/** `host` may also be a complete address such as `wss://…`; `port` is ignored then. */
export function serverUrl(host: string, port: number): string {
  return /^wss?:\/\//.test(host) ? host : `ws://${host}:${port}`;
}
