/*
 * Builds the row of a hidden task from the shared goal row, bound to `HiddenActivityItem`.
 */
import { goalRowPrefab } from '../task/look';
import { HiddenActivityItem } from './HiddenActivityItem';

export default goalRowPrefab(HiddenActivityItem);
