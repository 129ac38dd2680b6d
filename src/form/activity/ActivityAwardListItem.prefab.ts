import { awardRowPrefab } from '../base/rows/look';
import { ActivityListItem } from './ActivityListItem';

export default awardRowPrefab(ActivityListItem);
