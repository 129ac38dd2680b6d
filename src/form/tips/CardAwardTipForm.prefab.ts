import { prefab } from '../../engine';
import { CardAwardTipForm } from './CardAwardTipForm';
import { MOMENT, prizeMoment } from './moment/look';

// Four cards in a row are so wide that the light has to reach further.
export default prefab(CardAwardTipForm, MOMENT, (ui) => [prizeMoment(ui, { width: 556, light: 740 })]);
