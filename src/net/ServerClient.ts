import { EventListener } from '../core/EventListener';
import type { Events } from '../core/events';
import { news } from '../core/news';
import { FORM_EVENT, type SERVER_TYPE } from '../define/constant';
import { type ApiRoute, type Req, type Res, serviceProto } from '../protocols';
import { inTurn, netEnvironment } from './environment';
import { failed } from './rpc/client';
import { notConnected } from './rpc/error';
import type { CallResult } from './rpc/frames';
import { type ConnectResult, RpcSocketClient } from './rpc/socketClient';
import { succeeded } from './success';

const CALL_TIMEOUT = 4000;
const HEARTBEAT = { interval: 8000, timeout: 5000 };
const MAX_BINDS = 10;

const firstReconnectDelay = () => inTurn(2000, 5000);
export const reconnectDelay = () => inTurn(10_000, 15_000);

/** Kinds of `LOGIC_MESSAGE_INFO`, as the screens tell them apart. */
export const LOGIC_MESSAGE = { RECONNECTING: 1, CONNECTED: 2, LOGIN_AGAIN: 3 };

/** What became of the steps that make a new connection the player's. Only failed ones are worth another attempt. */
export type Resumed = 'done' | 'failed' | 'refused';

/** A loss being mended; whoever needs the connection sooner cuts the wait short. */
interface Reconnecting {
  wake(): void;
}

/** What the clients of the logic, room, team and comm servers share: one connection each, kept alive and regained. */
export abstract class BaseClient {
  /** The connection of the latest `start`. */
  wsClient: RpcSocketClient | null = null;
  connected = false;
  /** Failed attempts since the last connection. */
  reconnectAttempts = 0;
  token?: string;
  groupId?: number;
  logicGroupId?: number;
  /** Both keep a loss from being mended. */
  kickAccountStatus = false;
  activeClose = false;
  bindServerCount = 0;
  reconnectServerFunction: (() => Promise<Resumed>) | null = null;

  private reconnecting: Reconnecting | null = null;
  private starting: Promise<ConnectResult> | null = null;
  private hadUnreadable = false;

  constructor(readonly serverType: SERVER_TYPE) {}

  /** Opens a new connection; one that is still there is closed. */
  async start(host: string, port: number): Promise<ConnectResult> {
    this.connected = false;
    this.kickAccountStatus = false;
    this.activeClose = false;
    this.bindServerCount = 0;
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

  /** Closes the connection; it stays closed when the player was `kicked`. */
  async stop(kicked = false): Promise<void> {
    this.connected = false;
    this.kickAccountStatus = kicked;
    this.reconnecting = null;
    // Whoever logs in next may be somebody else.
    if (kicked) this.groupId = undefined;
    await this.wsClient?.disconnect();
  }

  /** Never throws: without a connection the call fails at once. */
  async call<R extends ApiRoute>(route: R, request: Req<R>): Promise<CallResult<Res<R>>> {
    if (!this.wsClient) return failed(notConnected());
    const result = await this.wsClient.call(route, request);
    // A screen that draws again after a failed call would only make the same call once more.
    if (succeeded(result)) news.note(route);
    return result;
  }

  /** Makes a call for a cache, which stays as it is when the call fails. Yields whether it was filled. */
  async load<R extends ApiRoute>(route: R, request: Req<R>, keep: (reply: Res<R>) => unknown): Promise<boolean> {
    const result = await this.call(route, request);
    if (succeeded(result)) keep(result.res);
    return succeeded(result);
  }

  connectServer(server: string): void {
    const { clock, createSocket } = netEnvironment();
    const earlier = this.wsClient;
    const options = { proto: serviceProto, server, clock, timeout: CALL_TIMEOUT, heartbeat: HEARTBEAT };
    this.wsClient = new RpcSocketClient(options, createSocket());
    this.wsClient.preConnectHooks.push((input) => input);
    void earlier?.disconnect();
  }

  /** Follows the connection, until another takes its place. */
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

  /** Tries until the server knows the player again, or refuses him. Yields null when the client was stopped or started anew meanwhile. */
  async reconnectServer(connection: RpcSocketClient, delay = 0): Promise<ConnectResult | null> {
    const loop: Reconnecting = { wake() {} };
    const isOver = () => this.reconnecting !== loop || this.wsClient !== connection;
    this.reconnecting = loop;
    if (delay > 0) await this.wait(loop, delay);
    while (!isOver()) {
      const result = await connection.connect();
      if (isOver()) break;
      const resumed = result.isSucc ? await this.reconnectServerFunction!() : 'failed';
      if (isOver()) break;
      if (resumed !== 'failed') {
        this.reconnecting = null;
        this.afterResume(resumed);
        return result;
      }
      this.reconnectAttempts += 1;
      this.reportFailedReconnect();
      await this.wait(loop, reconnectDelay());
    }
    return null;
  }

  /** Connects when somebody needs the server, joining an attempt that is already under way. */
  protected async connectOnDemand(host: string, port: number): Promise<boolean> {
    if (this.connected) return true;
    if (this.reconnecting && this.wsClient) {
      this.reconnecting.wake();
      return (await this.wsClient.connect()).isSucc;
    }
    return (await (this.starting ?? this.start(host, port))).isSucc;
  }

  /** What the client does on a connection that came back. */
  async reconnectServerCallBack(): Promise<Resumed> {
    return 'done';
  }

  protected afterResume(_resumed: Resumed): void {}

  /** For a first attempt that failed: it goes on as after a loss. */
  protected keepTrying(): void {
    if (this.wsClient && !this.reconnecting && !this.kickAccountStatus)
      void this.reconnectServer(this.wsClient, reconnectDelay());
  }

  /** Registers the handlers of the server's messages. */
  protected listenMessages(_connection: RpcSocketClient): void {}

  /** Runs before anyone who waits for the connection. */
  protected afterConnect(): void {
    this.connected = true;
    this.reconnectAttempts = 0;
    this.hadUnreadable = false;
  }

  protected afterDisconnect(): void {
    const wasStopped = !this.connected;
    this.connected = false;
    this.reconnecting = null;
    if (!this.kickAccountStatus && !this.activeClose) void this.reconnectServer(this.wsClient!, firstReconnectDelay());
    else if (!wasStopped) this.reportGivenUp();
  }

  /** A message may be missing, as after a loss. Once for a connection: a newer server would never stop sending such. */
  private afterUnreadable(): void {
    if (this.hadUnreadable) return;
    this.hadUnreadable = true;
    void this.reconnectServer(this.wsClient!);
  }

  protected reportFailedReconnect(): void {}

  /** Only a new login helps from here. */
  protected reportGivenUp(): void {
    this.announce(FORM_EVENT.LOGIC_MESSAGE_INFO, LOGIC_MESSAGE.LOGIN_AGAIN, '检测到游戏网络不稳定，请重新登录游戏');
  }

  /** Publishes an event; a screen that fails over it must not keep the connection from coming back. */
  protected announce<Name extends keyof Events>(event: Name, ...args: Events[Name]): void {
    try {
      EventListener.emit(event, ...args);
    } catch (error) {
      console.error(event, error);
    }
  }

  /** A client that has to bind too often is on a bad network: its next loss is its last. */
  protected countBind(): void {
    if (this.isOverBindLimit) {
      this.kickAccountStatus = true;
      this.activeClose = true;
    }
    this.bindServerCount += 1;
  }

  protected get isOverBindLimit(): boolean {
    return this.bindServerCount > MAX_BINDS;
  }

  /** Tells a server whose connection this is; null before the player has entered a group. */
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

/** Servers are given by name and port, or by their whole address. */
export function serverUrl(host: string, port: number): string {
  return /^wss?:\/\//.test(host) ? host : `ws://${host}:${port}`;
}
