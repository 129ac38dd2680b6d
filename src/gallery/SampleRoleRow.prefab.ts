import { roleRowPrefab } from '../form/base/rows/looks';
import { SampleRoleRow } from './RowsPage';

export default roleRowPrefab(SampleRoleRow, 580);
