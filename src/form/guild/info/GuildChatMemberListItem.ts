/*
 * Shows a member's post and player data in a row.
 */
import { roleServerData } from '../../../data/roleServerData';
import { DIST_GUILD_POST_NAME } from '../../../define';
import { type Label, register } from '../../../engine';
import type { GuildMember } from '../../../protocols/records';
import { GuildRoleRow } from '../GuildRoleRow';

/** A member who is online and can read the chat. */
export class GuildChatMemberListItem extends GuildRoleRow<GuildMember> {
  guildPostLabel!: Label;

  override updateItem(member: GuildMember, index: number): Promise<void> {
    super.updateItem(member, index);
    this.guildPostLabel.text = DIST_GUILD_POST_NAME[member.post];
    // The level from the town's data comes first, and the one in the guild's record serves when
    // the player is not found there. With 31 in the town and 30 in the record, the row gets 31.
    const roleLevel = roleServerData.getRoomRoleDataByUin(member.roleUin)?.level ?? member.roleLevel;
    return this.showPlayer({ ...member, roleLevel });
  }
}
register('GuildChatMemberListItem', GuildChatMemberListItem);
