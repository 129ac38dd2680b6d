/*
 * Gives the shared task row a class of its own, adding nothing, for the hidden list's prefab to
 * bind to.
 */
import { register } from '../../engine';
import { TaskListItem } from '../task/TaskListItem';

export class HiddenActivityItem extends TaskListItem {}
register('HiddenActivityItem', HiddenActivityItem);
