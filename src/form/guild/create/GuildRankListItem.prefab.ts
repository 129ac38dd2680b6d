/*
 * Builds the ranking row at the width of the table head.
 */
import { guildRankRowPrefab } from './tableLook';

export default guildRankRowPrefab(736);
