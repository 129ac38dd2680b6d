/*
 * Builds the RecallTaskItem panel from the shared goal list layout and its own hint.
 */
import { goalListPrefab } from './look';
import { RecallTaskItem } from './RecallGoalList';

export default goalListPrefab(RecallTaskItem, '常回来看看，再和大家一起守几回灶。');
