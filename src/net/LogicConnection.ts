import { systemTimeMgr } from '../core/systemTimeMgr';
import { FORM_EVENT, SERVER_TYPE } from '../define/constant';
import type { Req, Res } from '../protocols';
import { messageOf } from '../protocols/codec';
import { netEnvironment } from './environment';
import type { CallResult } from './rpc/frames';
import type { ConnectResult, RpcSocketClient } from './rpc/socketClient';
import { BaseClient, LOGIC_MESSAGE, type Resumed } from './ServerClient';
import { succeeded } from './success';

const REASON_DELAY = 1000;

/** The logic server's connection: it must say whose it is after every connect, and sets the server clock. */
export abstract class LogicConnection extends BaseClient {
  constructor() {
    super(SERVER_TYPE.LOGIC_SERVER);
  }

  /** The player whose data are loaded, 0 before. */
  protected abstract currentUin(): number;

  override async start(host: string, port: number): Promise<ConnectResult> {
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

  /** On a line that has stayed: only the reply to a bind tells the time. */
  async askForTime(): Promise<void> {
    const request = this.ownRequest();
    if (request && this.connected) await this.bind(request);
  }

  private ownRequest() {
    const uin = this.currentUin();
    return uin ? this.bindRequest(uin) : null;
  }

  private async bind(request: Req<'logic/LogicBind'>): Promise<CallResult<Res<'logic/LogicBind'>>> {
    const result = await this.call('logic/LogicBind', request);
    if (succeeded(result) && result.res.systemTime) systemTimeMgr.setSystemTime(result.res.systemTime);
    return result;
  }

  /** Before the role is known there is nothing to bind. */
  override async reconnectServerCallBack(): Promise<Resumed> {
    const binding = this.bindServer();
    if (this.isOverBindLimit) this.reportGivenUp();
    const result = await binding;
    if (!result || succeeded(result)) return 'done';
    return result.isSucc ? 'refused' : 'failed';
  }

  /** This connection alone says that the line is back: without it nothing works, whatever the others do. */
  protected override afterResume(resumed: Resumed): void {
    if (resumed === 'done') {
      this.announce(FORM_EVENT.LOGIC_MESSAGE_INFO, LOGIC_MESSAGE.CONNECTED, '网络连接成功');
      return;
    }
    void this.giveUp(this.wsClient);
  }

  /** Why it was refused the server tells in a message, such as a login on another device, which may come later. */
  private async giveUp(connection: RpcSocketClient | null): Promise<void> {
    await new Promise<void>((resolve) => netEnvironment().clock.after(REASON_DELAY, resolve));
    if (this.kickAccountStatus || this.wsClient !== connection) return;
    void this.stop(true);
    this.reportGivenUp();
  }

  protected override afterDisconnect(): void {
    if (this.connected) console.error(`${this.serverType} 断开${this.serverType}服务器`);
    super.afterDisconnect();
  }

  protected override reportFailedReconnect(): void {
    // The overlay would cover the request to log in again.
    if (this.isOverBindLimit) return;
    const text = `网络断开连接,正在重连 (${this.reconnectAttempts})`;
    this.announce(FORM_EVENT.LOGIC_MESSAGE_INFO, LOGIC_MESSAGE.RECONNECTING, text);
  }
}
