import { awardRowPrefab } from '../base/rows/looks';
import { MaintainAwardListItem } from './MaintainAwardListItem';

export default awardRowPrefab(MaintainAwardListItem);
