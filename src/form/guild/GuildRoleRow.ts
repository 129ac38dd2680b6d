import { roleServerData } from '../../data/roleServerData';
import { SELECT_STATUS } from '../../define/client';
import type { Node } from '../../engine';
import type { GuildApply } from '../../protocols/records';
import { RoleRow } from '../base/rows/RoleRow';

type GuildRole = Omit<GuildApply, 'applyTime'>;

/** The base of rows in the guild's screens that show a player and can be selected. */
export class GuildRoleRow<T = unknown> extends RoleRow<T> {
  selectNode!: Node;

  override onLoad(): void {
    this.node.on('touch-end', () => this.itemData && this.callBack?.(this, this.itemData));
  }

  override updateItemStatus(record: T | null, status: SELECT_STATUS): boolean {
    this.selectNode.active = record === this.itemData && status === SELECT_STATUS.SELECT;
    return this.selectNode.active;
  }

  /** Players in the town count as online, and are drawn with the equipment that they wear. Others show `absence`. */
  protected showPlayer({ roleUin, roleName, roleLevel, vipLevel, sirdarId }: GuildRole, absence = ''): Promise<void> {
    const inTown = roleServerData.getRoomRoleDataByUin(roleUin);
    const drawn = this.showRole({
      name: roleName,
      level: roleLevel,
      vip: vipLevel,
      note: roleUin,
      sirdarId,
      equipIds: inTown?.equipIds,
      isOnline: inTown !== undefined,
    });
    this.roleLevelLabel!.text = roleLevel;
    if (!inTown && this.onlineStatusLabel) this.onlineStatusLabel.text = absence;
    return drawn;
  }
}
