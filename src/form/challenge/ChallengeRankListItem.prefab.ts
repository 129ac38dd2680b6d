/*
 * Builds the prefab of `ChallengeRankListItem` from the shared tier row.
 */
import { rankTierRowPrefab } from '../base/rows/look';
import { ChallengeRankListItem } from './ChallengeRankListItem';

export default rankTierRowPrefab(ChallengeRankListItem);
