/*
 * Lays out the pop-up for using props with the shared count picker, passing isTyped as false.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { countPicker } from './item/dialogLook';
import { PropUseForm } from './PropUseForm';

export default prefab(PropUseForm, POPUP, (ui) => countPicker(ui, { scene: 'cloche', isTyped: false }));
