import { rankTierRowPrefab } from '../base/rows/looks';
import { WeeklyPassRankListItem } from './WeeklyPassRankListItem';

export default rankTierRowPrefab(WeeklyPassRankListItem);
