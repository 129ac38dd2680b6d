/*
 * Fills a member's row: it sets the post and contribution texts itself and leaves the player's
 * common parts to GuildRoleRow.
 */
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { DIST_GUILD_POST_NAME } from '../../../define';
import { type Label, register } from '../../../engine';
import type { GuildMember } from '../../../protocols/records';
import { GuildRoleRow } from '../GuildRoleRow';
import { absenceText } from '../rules';

export class GuildMemberListItem extends GuildRoleRow<GuildMember> {
  guildPostLabel!: Label;
  contributionTotalLabel!: Label;
  monthContributeLabel!: Label;

  override updateItem(member: GuildMember, index: number): Promise<void> {
    super.updateItem(member, index);
    this.guildPostLabel.text = DIST_GUILD_POST_NAME[member.post];
    // The total is what fetchTotals last wrote on the member, so GuildMemberItem waits for that
    // before it first fills the list.
    this.contributionTotalLabel.text = member.contributionTotal;
    this.monthContributeLabel.text = member.monthContribute;
    // The status text comes from the time that has passed since the member was last online.
    return this.showPlayer(member, absenceText(systemTimeMgr.systemTime - member.lastOnlineTime));
  }
}
register('GuildMemberListItem', GuildMemberListItem);
