/*
 * Builds the season ranking's row, as wide as the 888 of its table head.
 */
import { guildRankRowPrefab } from '../create/tableLook';

export default guildRankRowPrefab(888);
