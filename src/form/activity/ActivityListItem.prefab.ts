/*
 * Gives the hub's activity rows the shared look of award rows.
 */
import { awardRowPrefab } from '../base/rows/looks';
import { ActivityListItem } from './ActivityListItem';

export default awardRowPrefab(ActivityListItem);
