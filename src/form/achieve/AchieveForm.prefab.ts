/*
 * Lays out the achievement window in three columns: the menu, the tasks with a progress bar below
 * them, and a stage with the badge. The names given to the nodes are those of the fields in
 * `AchieveForm`, so both must be renamed together.
 */
import {
  button,
  column,
  FONT,
  IN_BAR,
  label,
  NOTE,
  onPicture,
  POPUP,
  panel,
  progressBar,
  section,
  stage,
  text,
} from '../../components/kit';
import { menuColumn } from '../../components/menu/look';
import { prefab } from '../../engine';
import { AchieveForm } from './AchieveForm';

/**
 * `attrNode` holds three empty slots of 236 by 34, the size of an `AchieveAttrItem`, which the
 * form fills with the badge's attributes.
 */
export default prefab(AchieveForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], title: '成就', close: 'closeBtn' }, [
    menuColumn(ui, 'slideMenuNode', 524, [-452, -8]),
    ui.scrollList('taskListNode', { size: [584, 432], at: [-38, 38] }),
    section(ui, { size: [584, 84], light: true, at: [-38, -228] }, [
      text(ui, '完成一组成就解锁下一成就', { ...NOTE, at: [0, 19] }),
      progressBar(ui, 'progressBar', { width: 530, at: [0, -14] }, [label(ui, 'progressLabel', IN_BAR)]),
    ]),
    stage(ui, { size: [296, 524], color: '#8763B5', focus: [0, 100], at: [414, -8] }, [
      ui.plain({ sprite: 'image/form/achieve/platter', at: [0, 72] }),
      ui.sprite('badgeSprite', { at: [0, 112] }),
      label(ui, 'nameLabel', { ...onPicture(FONT.title), maxWidth: 260, at: [0, 228] }),
      column(
        ui,
        { bind: 'attrNode', gap: 4, at: [0, -124] },
        Array.from({ length: 3 }, () => ui.plain({ size: [236, 34] })),
      ),
      button(ui, 'receiveBtn', { textName: 'receiveLabel', width: 236, at: [0, -218] }),
    ]),
  ]),
);
