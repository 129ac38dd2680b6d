import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { countPicker } from './dialogLook';
import { GiftUseForm } from './GiftUseForm';

export default prefab(GiftUseForm, POPUP, (ui) => countPicker(ui, { scene: 'cloche' }));
