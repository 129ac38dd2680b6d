import { rankRowPrefab } from '../base/rows/looks';
import { TransferRankListItem } from './TransferRankListItem';

export default rankRowPrefab(TransferRankListItem);
