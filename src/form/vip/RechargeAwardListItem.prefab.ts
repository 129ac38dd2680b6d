/*
 * Gives the recharge row the shared look of award rows.
 */
import { awardRowPrefab } from '../base/rows/look';
import { RechargeAwardListItem } from './RechargeAwardListItem';

export default awardRowPrefab(RechargeAwardListItem);
