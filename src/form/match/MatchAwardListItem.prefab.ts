import { awardRowPrefab } from '../base/rows/looks';
import { MatchAwardListItem } from './MatchAwardListItem';

export default awardRowPrefab(MatchAwardListItem);
