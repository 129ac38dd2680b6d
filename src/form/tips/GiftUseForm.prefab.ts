/*
 * Lays out the gift opening dialog as a count picker with the cloche scene.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { GiftUseForm } from './GiftUseForm';
import { countPicker } from './item/dialogLook';

export default prefab(GiftUseForm, POPUP, (ui) => countPicker(ui, { scene: 'cloche' }));
