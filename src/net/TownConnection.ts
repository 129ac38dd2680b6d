import { accountServerData } from '../data/accountServerData';
import { configServerData } from '../data/configServerData';
import { roleServerData } from '../data/roleServerData';
import { BaseClient } from './BaseClient';
import { mainLine } from './mainLine';
import { patiently } from './patiently';
import { succeeded } from './success';

/**
 * The base of the room, team and comm clients. They connect when they are needed, after the player's data are loaded.
 */
export abstract class TownConnection extends BaseClient {
  protected abstract readonly bindRoute: 'room/RoomBind' | 'team/TeamBind' | 'comm/CommBind';

  protected override get hasToWait(): boolean {
    return mainLine.isLost;
  }

  /** Connects if necessary and if a server group is selected. Resolves to whether the server can be called. */
  async connServer(): Promise<boolean> {
    if (this.connected || !accountServerData.getCurrentGroup()) return this.connected;
    const address = configServerData.getServerWsConfig(this.serverType);
    return address ? this.connectOnDemand(address.host, address.port) : false;
  }

  /** Tells the server which player this connection belongs to. Resolves to whether the server accepts it. */
  async bind(): Promise<boolean> {
    const uin = roleServerData.getCurrentUin();
    const request = uin ? this.bindRequest(uin) : null;
    return succeeded(request && (await patiently(this.call(this.bindRoute, request))));
  }

  /** Binds the connection, and counts this: after too many binds, the client gives up reconnecting. */
  async bindServer(): Promise<void> {
    this.countBind();
    await this.bind();
  }

  protected override afterDisconnect(): void {
    mainLine.check();
    super.afterDisconnect();
  }

  protected override afterConnect(): void {
    super.afterConnect();
    void this.bindServer();
  }

  /** The request to enter the server. Its values are kept for later binds. Null without a server group. */
  protected entryRequest() {
    const group = accountServerData.getCurrentGroup();
    if (!group) return null;
    const { groupId, logicGroupId } = group;
    Object.assign(this, { token: accountServerData.getAccountToken(), groupId, logicGroupId });
    return this.bindRequest(roleServerData.getCurrentUin());
  }
}
