/*
 * Fills a row of the monthly ranking with a member's place, post and contribution, and leaves the
 * player's looks to `GuildRoleRow`.
 */
import { DIST_GUILD_POST_NAME } from '../../../define';
import { type Label, register, type Sprite } from '../../../engine';
import type { GuildMember } from '../../../protocols/records';
import { showPlace } from '../../base/rows/place';
import { GuildRoleRow } from '../GuildRoleRow';

/** A member and his place in the monthly ranking. */
export class GuildMemberRankListItem extends GuildRoleRow<GuildMember> {
  medalSprite!: Sprite;
  rankIndexLabel!: Label;
  postLabel!: Label;
  monthContributeLabel!: Label;

  override updateItem(member: GuildMember, index: number): Promise<void> {
    super.updateItem(member, index);
    // The index counts from 0 and places from 1, so the row with index 0 shows place 1.
    showPlace(this, index + 1);
    this.postLabel.text = DIST_GUILD_POST_NAME[member.post];
    this.monthContributeLabel.text = member.monthContribute;
    // The promise is handed back so that the caller can wait for the player to be drawn.
    return this.showPlayer(member);
  }
}
register('GuildMemberRankListItem', GuildMemberRankListItem);
