import { onPicture, POPUP, text } from '../../components/kit';
import { prefab } from '../../engine';
import { AwardTipForm } from './AwardTipForm';
import { itemListPanel } from './itemListLook';

export default prefab(AwardTipForm, POPUP, (ui) => [
  ui.node('maskNode', { size: [1600, 720], widget: 'cover' }),
  text(ui, '点击空白区域关闭', { ...onPicture(20), at: [0, -252] }),
  ...itemListPanel(ui, { list: [540, 312] }),
]);
