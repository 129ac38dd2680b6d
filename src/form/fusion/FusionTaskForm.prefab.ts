import { button, LEFT, onPicture, POPUP, panel, stage, text } from '../../components/kit';
import { sideTabs } from '../../components/menu/looks';
import { prefab } from '../../engine';
import { FusionTaskForm } from './FusionTaskForm';

const SIZE = [952, 640] as const;
const AT = [40, -26] as const;

export default prefab(FusionTaskForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, at: AT, title: '任务', close: 'closeBtn' }, [
    stage(ui, { size: [892, 112], color: '#6DB7D6', at: [0, 222] }, [
      text(ui, '浮空岛', { ...onPicture(40), ...LEFT, at: [-420, 0] }),
      ...[-150, -10, 130].map((x, i) => ui.plain({ sprite: 'image/form/fusion/islet', at: [x, i % 2 ? 6 : -8] })),
      button(ui, 'receiveTaskAwardBtn', { text: '一键领取', at: [353, 0] }),
    ]),
    ui.scrollList('scrollViewNode', { size: [892, 456], at: [0, -66] }),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE, at: AT }),
]);
