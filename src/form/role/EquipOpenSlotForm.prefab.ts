/*
 * Lays out the shared slot dialog for `EquipOpenSlotForm`, worded with 开槽.
 */
import { EquipOpenSlotForm } from './EquipOpenSlotForm';
import { slotDialogPrefab } from './slotDialogLook';

export default slotDialogPrefab(EquipOpenSlotForm, '开槽');
