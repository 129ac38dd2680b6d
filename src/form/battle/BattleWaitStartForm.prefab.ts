import { closeButton, onPicture, POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleWaitStartForm } from './BattleWaitStartForm';
import { hudPicture } from './hud/look';

export default prefab(BattleWaitStartForm, POPUP, (ui) => [
  ui.plain({ sprite: hudPicture('line_up'), at: [0, 70] }),
  ui.text('灶火已旺，准备开战', { ...onPicture(30), at: [0, -46] }),
  ui.slots('teamGridNode', 4, { size: [160, 70], at: [0, -174], layout: { spacingX: 40, resize: 'container' } }),
  closeButton(ui, 'closeBtn', [392, 206]),
]);
