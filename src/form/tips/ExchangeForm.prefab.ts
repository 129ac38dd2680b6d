import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { countPicker } from './dialogLook';
import { ExchangeForm } from './ExchangeForm';

export default prefab(ExchangeForm, POPUP, (ui) => countPicker(ui, { scene: 'swap' }));
