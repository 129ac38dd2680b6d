/*
 * Lays out the sale pop-up with the shared count picker and the scales scene.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { countPicker } from './item/dialogLook';
import { SellTipForm } from './SellTipForm';

export default prefab(SellTipForm, POPUP, (ui) => countPicker(ui, { scene: 'scales' }));
