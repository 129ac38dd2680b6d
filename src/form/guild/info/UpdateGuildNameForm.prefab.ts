import { button, editBox, POPUP, panel, RIGHT, section, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { NAME_BOX } from '../looks';
import { UpdateGuildNameForm } from './UpdateGuildNameForm';

export default prefab(UpdateGuildNameForm, POPUP, (ui) =>
  panel(ui, { size: [560, 350], title: '修改公会名', close: 'closeBtn' }, [
    section(ui, { size: [500, 188], at: [0, 32] }, [
      editBox(ui, 'nameEditBox', { ...NAME_BOX, width: 440, at: [0, 46] }),
      text(ui, '修改公会名消耗', { ...RIGHT, at: [20, -36] }),
      ui.node('propNode', { at: [70, -36] }),
    ]),
    button(ui, 'updateGuildNameBtn', { text: '确定', width: 180, at: [0, -110] }),
  ]),
);
