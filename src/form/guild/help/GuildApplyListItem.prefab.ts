/*
 * Gives the rows of applicants the shared look of candidates.
 */
import { candidatePrefab } from '../look';
import { GuildApplyListItem } from './GuildApplyListItem';

export default candidatePrefab(GuildApplyListItem);
