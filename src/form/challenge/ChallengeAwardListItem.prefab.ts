import { awardRowPrefab } from '../base/rows/looks';
import { ChallengeAwardListItem } from './ChallengeAwardListItem';

export default awardRowPrefab(ChallengeAwardListItem);
