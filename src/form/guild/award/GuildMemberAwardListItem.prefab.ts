import { GuildMemberAwardListItem } from './GuildMemberAwardListItem';
import { guildTierRowPrefab } from './looks';

export default guildTierRowPrefab(GuildMemberAwardListItem);
