/*
 * Lays out the task window: a banner with the button that claims everything, the task list below
 * it, and the tabs at the side.
 */
import { button, LEFT, onPicture, POPUP, panel, stage, text } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { FusionTaskForm } from './FusionTaskForm';

/**
 * Used by the panel and by the side tabs, so that the tabs stay attached when the window is
 * resized or moved.
 */
const SIZE = [952, 640] as const;
const AT = [40, -26] as const;

export default prefab(FusionTaskForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, at: AT, title: '任务', close: 'closeBtn' }, [
    stage(ui, { size: [892, 190], color: '#6DB7D6', focus: [60, 0], at: [0, 183] }, [
      ui.plain({ sprite: 'image/form/fusion/islands', scale: 0.5, at: [60, -16] }),
      text(ui, '浮空岛', { ...onPicture(40), ...LEFT, at: [-420, 0] }),
      button(ui, 'receiveTaskAwardBtn', { text: '一键领取', at: [353, -58] }),
    ]),
    ui.scrollList('scrollViewNode', { size: [892, 378], at: [0, -105] }),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE, at: AT }),
]);
