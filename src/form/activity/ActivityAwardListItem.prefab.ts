import { awardRowPrefab } from '../base/rows/look';
import { ActivityListItem } from './ActivityListItem';

/** Nothing loads this prefab yet. All lists of an activity's entries have the rows of `ActivityListItem.prefab.ts`. */
export default awardRowPrefab(ActivityListItem);
