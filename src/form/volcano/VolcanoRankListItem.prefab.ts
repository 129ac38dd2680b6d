import { rankTierRowPrefab } from '../base/rows/looks';
import { VolcanoRankListItem } from './VolcanoRankListItem';

export default rankTierRowPrefab(VolcanoRankListItem);
