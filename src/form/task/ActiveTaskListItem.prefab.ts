/*
 * Binds the shared goal row layout to the row for active points.
 */
import { ActiveTaskListItem } from './ActiveTaskListItem';
import { goalRowPrefab } from './look';

export default goalRowPrefab(ActiveTaskListItem);
