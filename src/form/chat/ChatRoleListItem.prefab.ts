/*
 * Builds the row for ChatRoleListItem from the shared look of role rows.
 */
import { roleRowPrefab } from '../base/rows/look';
import { ChatRoleListItem } from './ChatRoleListItem';

export default roleRowPrefab(ChatRoleListItem, 404);
