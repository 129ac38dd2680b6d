import { button, POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { itemListPanel } from './itemListLook';
import { RewardTipForm } from './RewardTipForm';

export default prefab(RewardTipForm, POPUP, (ui) =>
  itemListPanel(ui, { list: [540, 204], footer: button(ui, 'rewardBtn', { text: '领取' }) }),
);
