/*
 * Lays out the material exchange dialog as a count picker with the swap scene.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { ExchangeForm } from './ExchangeForm';
import { countPicker } from './item/dialogLook';

export default prefab(ExchangeForm, POPUP, (ui) => countPicker(ui, { scene: 'swap' }));
