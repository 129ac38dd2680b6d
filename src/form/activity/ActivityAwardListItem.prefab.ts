import { awardRowPrefab } from '../base/rows/look';
import { ActivityListItem } from './ActivityListItem';

/** Spare: screens use `ActivityListItem.prefab.ts`, or rows of their own. */
export default awardRowPrefab(ActivityListItem);
