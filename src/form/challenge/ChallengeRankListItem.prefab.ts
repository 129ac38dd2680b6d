import { rankTierRowPrefab } from '../base/rows/looks';
import { ChallengeRankListItem } from './ChallengeRankListItem';

export default rankTierRowPrefab(ChallengeRankListItem);
