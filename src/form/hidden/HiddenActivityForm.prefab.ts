/*
 * Lays out the hidden activity in two parts: a stage with the rare prize, a plate for the time
 * left and the treasure button, and beside it the list of tasks. The prize node and the list are
 * empty here; `HiddenActivityForm` finds them by these names and fills them.
 */
import { button, COLOR, FONT, HEADING, label, onPicture, POPUP, panel, plate, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { drawPicture } from '../base/screens/drawLook';
import { HiddenActivityForm } from './HiddenActivityForm';

export default prefab(HiddenActivityForm, POPUP, (ui) =>
  panel(ui, { size: [1240, 520], at: [0, -14], title: '隐藏活动', close: 'closeBtn' }, [
    stage(ui, { size: [288, 444], color: '#46376A', focus: [0, 20], at: [-450, -8] }, [
      text(ui, '做完任务拿钥匙', { ...onPicture(FONT.name), at: [0, 190] }),
      ui.plain({ sprite: drawPicture('small_jar'), at: [0, -70] }),
      ui.node('rareAwardNode', { scale: 1.8, at: [0, -36] }),
      plate(ui, { size: [224, 34], at: [0, 150] }, [
        label(ui, 'taskDescLabel', { ...HEADING, fontSize: FONT.note, color: COLOR.enamel, maxWidth: 208 }),
      ]),
      button(ui, 'treasureBtn', { text: '前往寻宝', width: 200, at: [0, -186] }),
    ]),
    ui.scrollList('scrollViewNode', { size: [896, 444], at: [150, -8] }),
  ]),
);
