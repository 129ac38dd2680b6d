/*
 * Lays out the card screen with nothing but the shared prize layout.
 */
import { prefab } from '../../engine';
import { CardAwardTipForm } from './CardAwardTipForm';
import { MOMENT, prizeMoment } from './moment/look';

export default prefab(CardAwardTipForm, MOMENT, (ui) => [prizeMoment(ui)]);
