/*
 * Builds the row of a range of member places from the look that both guild rankings share.
 */
import { GuildMemberAwardListItem } from './GuildMemberAwardListItem';
import { guildTierRowPrefab } from './look';

export default guildTierRowPrefab(GuildMemberAwardListItem);
