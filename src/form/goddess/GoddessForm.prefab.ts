/*
 * Lays out a popup with the menu and the help button in a left column and an empty node to the
 * right, which GoddessForm gives to its PanelHost as the place for the panels.
 */
import { button, POPUP, panel, section } from '../../components/kit';
import { slideMenu } from '../../components/menu/look';
import { prefab } from '../../engine';
import { GoddessForm } from './GoddessForm';

export default prefab(GoddessForm, POPUP, (ui) =>
  panel(ui, { size: [1400, 616], at: [0, -34], title: '女神遗迹', close: 'closeBtn' }, [
    section(ui, { size: [220, 540], at: [-560, -8] }, [
      slideMenu(ui, 'slideMenuNode', { size: [220, 476], at: [0, 26] }),
      button(ui, 'helpBtn', { text: '玩法说明', kind: 'secondary', look: 's', width: 196, at: [0, -241] }),
    ]),
    ui.node('rightNode', { at: [118, -8] }),
  ]),
);
