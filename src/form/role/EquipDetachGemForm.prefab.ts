/*
 * Lays out the shared slot dialog for `EquipDetachGemForm`, worded with 拆卸.
 */
import { EquipDetachGemForm } from './EquipDetachGemForm';
import { slotDialogPrefab } from './slotDialogLook';

export default slotDialogPrefab(EquipDetachGemForm, '拆卸');
