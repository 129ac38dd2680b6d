/*
 * Builds the shared role picker's layout for MailSelectRoleForm, with its own title.
 */
import { rolePickerPrefab } from '../chat/pickerLook';
import { MailSelectRoleForm } from './MailSelectRoleForm';

export default rolePickerPrefab(MailSelectRoleForm, '选择玩家');
