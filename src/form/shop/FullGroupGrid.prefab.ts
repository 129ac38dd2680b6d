/*
 * Lays out a small card for one offer of the group sale. Texts that never change, such as the
 * caption of the current price, are set here; FullGroupGrid writes the others.
 */
import { button, FONT, HEADING, LEFT, label, NOTE, onPicture, picture, price, RIGHT, text } from '../../components/kit';
import { prefab } from '../../engine';
import { FullGroupGrid } from './FullGroupGrid';

/**
 * Texts on the left start at x = -92 and the stock ends at x = 92, which leaves a margin of 12 on
 * both sides of the 208 wide card. The price starts at -42, to the right of its caption.
 */
export default prefab(FullGroupGrid, { size: [208, 232], sprite: picture('section_light') }, (ui) => [
  ui.plain({ sprite: picture('row_ready'), size: [196, 116], at: [0, 52] }),
  label(ui, 'propNameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 184, at: [0, 92] }),
  ui.node('propViewNode', { at: [0, 38] }),
  ui.plain({ sprite: 'image/form/shop/tag', angle: 14, at: [-64, 52] }, [
    label(ui, 'discountLabel', onPicture(FONT.count)),
  ]),
  label(ui, 'fullCostLabel', { ...NOTE, ...LEFT, maxWidth: 110, at: [-92, -22] }),
  label(ui, 'stockLabel', { ...NOTE, ...RIGHT, at: [92, -22] }),
  text(ui, '现价:', { ...LEFT, fontSize: FONT.note, at: [-92, -51] }),
  price(ui, 'priceNode', { anchor: [0, 0.5], at: [-42, -51] }),
  label(ui, 'buyCountLabel', { ...LEFT, fontSize: FONT.note, bold: true, maxWidth: 96, at: [-92, -88] }),
  button(ui, 'buyBtn', { text: '购买', kind: 'secondary', look: 's', width: 84, at: [52, -88] }),
]);
