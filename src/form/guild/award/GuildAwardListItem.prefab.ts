/*
 * Builds the row of a guild award from the shared look of award rows.
 */
import { awardRowPrefab } from '../../base/rows/look';
import { GuildAwardListItem } from './GuildAwardListItem';

export default awardRowPrefab(GuildAwardListItem);
