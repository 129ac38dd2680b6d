import { systemTimeMgr } from '../core/systemTimeMgr';
import { roleServerData } from '../data/roleServerData';
import { FORM_EVENT, SERVER_TYPE } from '../define/client';
import type { Req, Res } from '../protocols';
import { messageOf } from '../protocols/codec';
import { BaseClient, LOGIC_MESSAGE, type Resumed } from './BaseClient';
import { netEnvironment } from './environment';
import { mainLine } from './mainLine';
import { DOOR_PATIENCE_MS, patiently } from './patiently';
import type { CallResult } from './rpc/frames';
import type { ConnectResult, RpcSocketClient } from './rpc/socketClient';
import { isRefusedForNow, succeeded } from './success';

const REASON_DELAY_MS = 1000;

/** After about a minute, the start page can tell the player more, such as the end of a maintenance. */
const MOST_REFUSALS = 6;

/**
 * The connection to the logic server. After every connect it is bound to the player; the reply sets the game's clock.
 */
export class LogicConnection extends BaseClient {
  constructor() {
    super(SERVER_TYPE.LOGIC_SERVER);
  }

  override async start(host: string, port: number): Promise<ConnectResult> {
    mainLine.isAwaited = false;
    try {
      return await super.start(host, port);
    } catch (error) {
      return { isSucc: false, errMsg: JSON.stringify(messageOf(error)) };
    }
  }

  async bindServer(): Promise<CallResult<Res<'logic/LogicBind'>> | null> {
    const request = this.ownRequest();
    if (!request) return null;
    this.countBind();
    return this.bind(request);
  }

  /** Binds an open connection again, because only the reply to a bind contains the server's time. */
  async askForTime(): Promise<void> {
    const request = this.ownRequest();
    if (request && this.connected) await this.bind(request);
  }

  private ownRequest() {
    const uin = roleServerData.getCurrentUin();
    return uin ? this.bindRequest(uin) : null;
  }

  private async bind(request: Req<'logic/LogicBind'>): Promise<CallResult<Res<'logic/LogicBind'>>> {
    const result = await patiently(this.call('logic/LogicBind', request), DOOR_PATIENCE_MS);
    if (succeeded(result) && result.res.systemTime) systemTimeMgr.setSystemTime(result.res.systemTime);
    return result;
  }

  /** Binds the new connection to the player. Without a player there is nothing to do. */
  override async reconnectServerCallBack(): Promise<Resumed> {
    const request = this.ownRequest();
    if (!request) return 'done';
    // While a server does not answer, the bind is repeated on the same connection. That says nothing of the network.
    if (this.reconnectAttempts === 0) this.countBind();
    const binding = this.bind(request);
    if (this.isOverBindLimit) this.reportGivenUp();
    const result = await binding;
    if (succeeded(result)) return 'done';
    if (!result.isSucc) return 'failed';
    // With any other code it doesn't know the player any more, and he has to log in again.
    return isRefusedForNow(result) && this.reconnectAttempts < MOST_REFUSALS ? 'failed' : 'refused';
  }

  /** Only this client tells the player that the connection is back: without the logic server nothing works. */
  protected override afterResume(resumed: Resumed): void {
    if (resumed === 'done') {
      mainLine.isAwaited = false;
      this.announce(FORM_EVENT.LOGIC_MESSAGE_INFO, LOGIC_MESSAGE.CONNECTED, '网络连接成功');
      return;
    }
    void this.giveUp(this.wsClient);
  }

  /**
   * When the server refuses the player, it sends the reason in a message, such as a login on another device. Waits for
   * this message before the player is asked to log in again.
   */
  private async giveUp(connection: RpcSocketClient | null): Promise<void> {
    await new Promise<void>((resolve) => netEnvironment().clock.after(REASON_DELAY_MS, resolve));
    if (this.kickAccountStatus || this.wsClient !== connection) return;
    void this.stop(true);
    this.reportGivenUp();
  }

  protected override afterConnect(): void {
    mainLine.current = this.wsClient;
    super.afterConnect();
  }

  protected override afterDisconnect(): void {
    if (this.connected) console.error(`${this.serverType} 断开${this.serverType}服务器`);
    mainLine.isAwaited = true;
    super.afterDisconnect();
  }

  protected override reportFailedReconnect(): void {
    // The message about reconnecting would cover the one that asks the player to log in again.
    if (this.isOverBindLimit) return;
    const text = `网络断开连接,正在重连 (${this.reconnectAttempts})`;
    this.announce(FORM_EVENT.LOGIC_MESSAGE_INFO, LOGIC_MESSAGE.RECONNECTING, text);
  }
}
