/*
 * Shows one player of the town in a row, after renaming the fields of his role data to those that
 * showPlayer takes, such as uin to roleUin.
 */
import { register } from '../../../engine';
import type { RoomRoleData } from '../../../protocols/records';
import { GuildRoleRow } from '../GuildRoleRow';

export class GuildInviteJoinListItem extends GuildRoleRow<RoomRoleData> {
  override updateItem(role: RoomRoleData, index: number): Promise<void> {
    super.updateItem(role, index);
    const { uin, name, level, vip, sirdarId } = role;
    return this.showPlayer({ roleUin: uin, roleName: name, roleLevel: level, vipLevel: vip, sirdarId }, '离线');
  }
}
register('GuildInviteJoinListItem', GuildInviteJoinListItem);
