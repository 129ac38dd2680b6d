import { rankRowPrefab } from '../form/base/rows/looks';
import { SampleRankRow } from './RowsPage';

export default rankRowPrefab(SampleRankRow);
