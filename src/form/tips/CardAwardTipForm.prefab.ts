import { prefab } from '../../engine';
import { CardAwardTipForm } from './CardAwardTipForm';
import { MOMENT, prizeMoment } from './moment/look';

// Four cards in a row are wider than the usual disc of light.
export default prefab(CardAwardTipForm, MOMENT, (ui) => [prizeMoment(ui, { width: 556, light: 740 })]);
