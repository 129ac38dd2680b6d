/*
 * Lays out the award pop-up in the shared prize look, with rewardBtn as its button.
 */
import { button } from '../../components/kit';
import { prefab } from '../../engine';
import { MOMENT, prizeMoment } from './moment/look';
import { RewardTipForm } from './RewardTipForm';

export default prefab(RewardTipForm, MOMENT, (ui) => [
  prizeMoment(ui, button(ui, 'rewardBtn', { text: '领取', look: 'l' })),
]);
