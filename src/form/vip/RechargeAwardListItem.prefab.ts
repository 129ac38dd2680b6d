import { awardRowPrefab } from '../base/rows/looks';
import { RechargeAwardListItem } from './RechargeAwardListItem';

export default awardRowPrefab(RechargeAwardListItem);
