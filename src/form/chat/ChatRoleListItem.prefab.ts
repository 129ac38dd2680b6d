import { roleRowPrefab } from '../base/rows/looks';
import { ChatRoleListItem } from './ChatRoleListItem';

export default roleRowPrefab(ChatRoleListItem, 404);
