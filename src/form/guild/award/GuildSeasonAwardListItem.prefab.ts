import { GuildSeasonAwardListItem } from './GuildSeasonAwardListItem';
import { guildTierRowPrefab } from './looks';

export default guildTierRowPrefab(GuildSeasonAwardListItem);
