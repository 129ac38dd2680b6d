/*
 * Lays out the recall popup: a stage with picture, greeting and deadline on the left, tabs and the
 * rules button on top.
 */
import { button, COLOR, FONT, label, onPicture, POPUP, panel, plate, stage, text } from '../../components/kit';
import { tabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { RecallForm } from './RecallForm';

/**
 * `panelNode` is empty on purpose: `RecallForm` gives it to a `PanelHost`, which shows the panel
 * of the chosen tab there. The text of `deadlineLabel` holds until the form first draws.
 */
export default prefab(RecallForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '老友召回', close: 'closeBtn' }, [
    stage(ui, { size: [260, 568], color: '#DE8420', focus: [0, -40], at: [-432, -8] }, [
      ui.plain({ sprite: 'image/form/recall/reunion' }),
      text(ui, '饭好了\n回家吧', { ...onPicture(40), lineHeight: 50, at: [0, 160] }),
      plate(ui, { size: [236, 60], at: [0, -238] }, [
        label(ui, 'deadlineLabel', {
          text: '已邀请玩家',
          fontSize: FONT.note,
          lineHeight: 26,
          color: COLOR.enamel,
          wrapWidth: 210,
        }),
      ]),
    ]),
    tabs(ui, 'baseMenuNode', [-294, 252]),
    button(ui, 'helpBtn', { text: '规则', kind: 'secondary', look: 's', at: [480, 252] }),
    ui.node('panelNode', { at: [134, -36] }),
  ]),
);
