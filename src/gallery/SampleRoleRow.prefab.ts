/*
 * Applies the shared layout of role rows to the gallery's SampleRoleRow.
 */
import { roleRowPrefab } from '../form/base/rows/look';
import { SampleRoleRow } from './RowsPage';

export default roleRowPrefab(SampleRoleRow, 580);
