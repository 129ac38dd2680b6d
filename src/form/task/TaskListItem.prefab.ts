/*
 * Builds the prefab of a task row from the layout that goal rows share.
 */
import { goalRowPrefab } from './look';
import { TaskListItem } from './TaskListItem';

export default goalRowPrefab(TaskListItem);
