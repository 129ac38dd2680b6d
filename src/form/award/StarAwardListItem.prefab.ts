import { awardRowPrefab } from '../base/rows/looks';
import { StarAwardListItem } from './StarAwardListItem';

export default awardRowPrefab(StarAwardListItem);
