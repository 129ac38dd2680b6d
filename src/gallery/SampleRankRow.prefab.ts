/*
 * Applies the shared layout of rank rows to the gallery's SampleRankRow.
 */
import { rankRowPrefab } from '../form/base/rows/look';
import { SampleRankRow } from './RowsPage';

export default rankRowPrefab(SampleRankRow);
