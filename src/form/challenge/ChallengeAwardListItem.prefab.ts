/*
 * Builds the prefab of `ChallengeAwardListItem` from the shared award row.
 */
import { awardRowPrefab } from '../base/rows/look';
import { ChallengeAwardListItem } from './ChallengeAwardListItem';

export default awardRowPrefab(ChallengeAwardListItem);
