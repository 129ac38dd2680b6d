import { accountServerData } from '../data/accountServerData';
import { configServerData } from '../data/configServerData';
import { roleServerData } from '../data/roleServerData';
import { BaseClient } from './ServerClient';
import { succeeded } from './success';

/** The servers beside the logic server: connected when somebody needs them, entered by the role that is loaded. */
export abstract class TownConnection extends BaseClient {
  protected abstract readonly bindRoute: 'room/RoomBind' | 'team/TeamBind' | 'comm/CommBind';

  /** Whether the server can be called; connects first when there is a group to enter. */
  async connServer(): Promise<boolean> {
    if (this.connected || !accountServerData.getCurrentGroup()) return this.connected;
    const address = configServerData.getServerWsConfig(this.serverType);
    return address ? this.connectOnDemand(address.host, address.port) : false;
  }

  /** Says again whose the connection is. Nobody's before the first entry. Yields whether the server agrees. */
  async bind(): Promise<boolean> {
    const uin = roleServerData.getCurrentUin();
    const request = uin ? this.bindRequest(uin) : null;
    return succeeded(request && (await this.call(this.bindRoute, request)));
  }

  /** Counts, unlike `bind`: a connection that is lost too often is given up. */
  async bindServer(): Promise<void> {
    this.countBind();
    await this.bind();
  }

  protected override afterConnect(): void {
    super.afterConnect();
    void this.bindServer();
  }

  /** Who enters, noted for the binds to come. Null without a group. */
  protected entryRequest() {
    const group = accountServerData.getCurrentGroup();
    if (!group) return null;
    const { groupId, logicGroupId } = group;
    Object.assign(this, { token: accountServerData.getAccountToken(), groupId, logicGroupId });
    return this.bindRequest(roleServerData.getCurrentUin());
  }
}
