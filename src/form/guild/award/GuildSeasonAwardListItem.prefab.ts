/*
 * Builds the row of a range of guild places from the look that both guild rankings share.
 */
import { GuildSeasonAwardListItem } from './GuildSeasonAwardListItem';
import { guildTierRowPrefab } from './look';

export default guildTierRowPrefab(GuildSeasonAwardListItem);
