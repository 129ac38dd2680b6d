/*
 * Builds the ranking's row with the common look of tier rows.
 */
import { rankTierRowPrefab } from '../base/rows/look';
import { FourRankListItem } from './FourRankListItem';

export default rankTierRowPrefab(FourRankListItem);
