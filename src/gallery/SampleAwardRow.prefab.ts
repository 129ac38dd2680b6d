/*
 * Applies the shared layout of award rows to the gallery's SampleAwardRow.
 */
import { awardRowPrefab } from '../form/base/rows/look';
import { SampleAwardRow } from './RowsPage';

export default awardRowPrefab(SampleAwardRow);
