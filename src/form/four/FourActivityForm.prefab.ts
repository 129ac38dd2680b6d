/*
 * Lays out the exchange shop: on the left a picture with the held amount of the currency, on the
 * right the list of offers. The node names must match the fields of FourActivityForm, which fills
 * them. The left stage spans x from -590 to -302 and the section from -294 to 594, so the two stay
 * 8 apart.
 */
import { FONT, label, onPicture, POPUP, panel, plate, section, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { FourActivityForm } from './FourActivityForm';

export default prefab(FourActivityForm, POPUP, (ui) =>
  panel(ui, { size: [1240, 596], at: [0, -40], title: '碎金兑换', close: 'closeBtn' }, [
    stage(ui, { size: [288, 524], color: '#2B7A75', at: [-446, -8] }, [
      ui.plain({ sprite: 'image/form/stages/exchange' }),
      text(ui, '兑换每周一重置', { ...onPicture(FONT.body), at: [0, 228] }),
      plate(ui, { size: [200, 52], at: [20, -212] }, [
        label(ui, 'propCountLabel', { ...onPicture(FONT.title), maxWidth: 130, at: [12, 0] }),
      ]),
      ui.node('propNode', { at: [-84, -212] }),
    ]),
    section(ui, { size: [888, 524], at: [150, -8] }, [ui.scrollList('activityListNode', { size: [876, 512] })]),
  ]),
);
