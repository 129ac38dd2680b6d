/*
 * Lays out the privilege popup: a stage with ten slots for running privileges on top, and the list
 * of daily choices below it. The names given to button, slots, label and list are those of the
 * fields in `PrivilegeForm`, so rename both together.
 */
import { FONT, HEADING, LEFT, label, onPicture, POPUP, panel, RIGHT, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { PrivilegeForm } from './PrivilegeForm';

export default prefab(PrivilegeForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '特权', close: 'closeBtn' }, [
    stage(ui, { size: [1120, 132], color: '#3C78B4', focus: [-512, 0], at: [0, 210] }, [
      text(ui, '当前特权', { ...onPicture(FONT.title), wrapWidth: 60, lineHeight: 36, at: [-512, 0] }),
      ui.slots('privilegeGridNode', 10, { size: [96, 112], stepX: 103, at: [36, 0] }),
    ]),
    text(ui, '每日10大特权自选:', { ...HEADING, ...LEFT, at: [-556, 120] }),
    label(ui, 'countLabel', { ...RIGHT, at: [556, 120] }),
    ui.scrollList('useScrollViewNode', { size: [1122, 392], at: [0, -98] }),
  ]),
);
