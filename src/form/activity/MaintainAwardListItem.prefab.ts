/*
 * Gives the compensation rows the shared look of award rows.
 */
import { awardRowPrefab } from '../base/rows/look';
import { MaintainAwardListItem } from './MaintainAwardListItem';

export default awardRowPrefab(MaintainAwardListItem);
