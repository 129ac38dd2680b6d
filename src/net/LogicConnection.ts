import { systemTimeMgr } from '../core/systemTimeMgr';
import { FORM_EVENT, SERVER_TYPE } from '../define/constant';
import type { Res } from '../protocols';
import { messageOf } from '../protocols/codec';
import type { CallResult } from './rpc/frames';
import type { ConnectResult } from './rpc/socketClient';
import { BaseClient, LOGIC_MESSAGE } from './ServerClient';
import { succeeded } from './success';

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
    const uin = this.currentUin();
    const request = uin ? this.bindRequest(uin) : null;
    if (!request) return null;
    this.countBind();
    const result = await this.call('logic/LogicBind', request);
    if (succeeded(result) && result.res.systemTime) systemTimeMgr.setSystemTime(result.res.systemTime);
    return result;
  }

  override reconnectServerCallBack(): void {
    this.bindServer();
    if (!this.isOverBindLimit) return;
    const text = '检测到游戏网络不稳定，请重新登录游戏';
    this.announce(FORM_EVENT.LOGIC_MESSAGE_INFO, LOGIC_MESSAGE.LOGIN_AGAIN, text);
  }

  protected override afterDisconnect(): void {
    console.error(`${this.serverType} 断开${this.serverType}服务器`);
    super.afterDisconnect();
  }

  protected override reportFailedReconnect(): void {
    const text = `网络断开连接,正在重连 (${this.reconnectAttempts})`;
    this.announce(FORM_EVENT.LOGIC_MESSAGE_INFO, LOGIC_MESSAGE.RECONNECTING, text);
  }
}
