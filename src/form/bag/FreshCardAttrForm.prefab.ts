/*
 * Lays out the pop-up for refreshing talents: the card in front of a picture on the left, and on
 * the right its talents with their expiry, the materials, and the button. FreshCardAttrForm fills
 * the named nodes.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  LEFT,
  label,
  niche,
  onPicture,
  POPUP,
  panel,
  row,
  section,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { ATTR_SIZE } from '../base/AttrGrid';
import { PROP_SIZE } from '../base/propParts';
import { FreshCardAttrForm } from './FreshCardAttrForm';

/**
 * The title is a named label, as its text is only known when the form opens. Scaling also
 * stretches the steps between slots: the talents stand 60 × 1.3 = 78 apart, the materials 100 ×
 * 1.2 = 120.
 */
export default prefab(FreshCardAttrForm, POPUP, (ui) =>
  panel(ui, { size: [780, 440], titleName: 'formTitleLabel', close: 'closeBtn' }, [
    niche(ui, { size: [344, 364], at: [-188, -8] }, [
      ui.plain({ sprite: 'image/form/dialog/icebox' }),
      text(ui, '主卡牌', { ...onPicture(FONT.body), at: [0, 106] }),
      ui.node('baseCardNode', { at: [0, 8], scale: 1.4 }),
      label(ui, 'baseCardNameLabel', { ...HEADING, maxWidth: 170, at: [0, -102] }),
    ]),
    section(ui, { size: [360, 104], at: [180, 122] }, [
      row(ui, { anchor: [0, 0.5], at: [-160, 0] }, [
        text(ui, '天赋:', HEADING),
        label(ui, 'expiredTimeLabel', { ...HEADING, ...LEFT, color: COLOR.rim }),
      ]),
      ui.plain({ at: [84, 0], scale: 1.3 }, [ui.slots('baseAttrGridNode', 2, { size: ATTR_SIZE, stepX: 60 })]),
    ]),
    section(ui, { size: [360, 168], at: [180, -26] }, [
      label(ui, 'freshLabel', { ...HEADING, maxWidth: 320, at: [0, 54] }),
      ui.plain({ at: [0, -20], scale: 1.2 }, [ui.slots('propNode', 2, { size: PROP_SIZE, stepX: 100 })]),
    ]),
    button(ui, 'freshCardAttrBtn', { text: '保鲜', look: 'l', width: 240, at: [180, -156] }),
  ]),
);
