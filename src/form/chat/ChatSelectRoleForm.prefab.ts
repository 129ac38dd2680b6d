/*
 * Dresses ChatSelectRoleForm in the common picker layout, with its own title.
 */
import { ChatSelectRoleForm } from './ChatSelectRoleForm';
import { rolePickerPrefab } from './pickerLook';

export default rolePickerPrefab(ChatSelectRoleForm, '私聊对象');
