/*
 * Builds the row's prefab from the shared look of rank-tier rows.
 */
import { rankTierRowPrefab } from '../base/rows/look';
import { VolcanoRankListItem } from './VolcanoRankListItem';

export default rankTierRowPrefab(VolcanoRankListItem);
