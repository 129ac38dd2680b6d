/*
 * Lays out the task popup: a stage with the tab's name, the active points and the button that
 * claims all, below it the lists, and the tabs at the side. `TaskForm` fills the texts and
 * switches between the lists.
 */
import { button, COLOR, FONT, LEFT, label, onPicture, POPUP, panel, plate, stage } from '../../components/kit';
import { quiet } from '../../components/list';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { TaskForm } from './TaskForm';

/**
 * Size and place are shared by the panel and the side tabs, which keeps the tabs at the panel's
 * edge.
 */
const SIZE = [952, 640] as const;
const AT = [40, -26] as const;
/**
 * Both lists use the same box, since `updateSelectMenu` shows only one at a time.
 */
const LIST = {
  size: [892, 436],
  at: [0, -76],
  with: [quiet('steamer', '任务都做完了，歇一歇吧', '做完这些就能开饭了')],
} as const;

export default prefab(TaskForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, at: AT, title: '任务', close: 'closeBtn' }, [
    stage(ui, { size: [892, 132], color: '#3C78B4', focus: [90, -20], at: [0, 212] }, [
      ui.plain({ sprite: 'image/form/task/orders', at: [80, 0] }),
      label(ui, 'tabNameLabel', { ...onPicture(40), ...LEFT, maxWidth: 280, at: [-420, 22] }),
      plate(ui, { size: [290, 32], at: [-277, -32] }, [
        label(ui, 'pointsLabel', { fontSize: FONT.note, color: COLOR.enamel, maxWidth: 270 }),
      ]),
      button(ui, 'receiveAllBtn', { text: '一键领取', at: [353, -24] }),
    ]),
    ui.scrollList('taskListNode', LIST),
    ui.scrollList('activeListNode', LIST),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE, at: AT }),
]);
