import { awardRowPrefab } from '../form/base/rows/looks';
import { SampleAwardRow } from './RowsPage';

export default awardRowPrefab(SampleAwardRow);
