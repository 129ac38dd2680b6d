import { rankTierRowPrefab } from '../base/rows/looks';
import { FourRankListItem } from './FourRankListItem';

export default rankTierRowPrefab(FourRankListItem);
