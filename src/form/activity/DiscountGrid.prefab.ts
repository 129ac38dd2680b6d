/*
 * Lays out one sale card: the item with its name, the old price above the new one, a tilted
 * discount badge in the corner and the buy button at the bottom.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  LEFT,
  label,
  NOTE,
  onPicture,
  picture,
  price,
  section,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { DiscountGrid } from './DiscountGrid';

/**
 * The badge says 8折, that is 80% of the price, as fixed text; it isn't worked out from the two
 * prices.
 */
export default prefab(DiscountGrid, { size: [294, 214], sprite: picture('section_light') }, (ui) => [
  section(ui, { size: [278, 138], at: [0, 30] }),
  label(ui, 'propNameLabel', { ...HEADING, maxWidth: 170, at: [0, 76] }),
  ui.node('propNode', { at: [-78, 12] }),
  text(ui, '原价:', { ...NOTE, ...LEFT, at: [-34, 31] }),
  label(ui, 'fullCostLabel', { ...NOTE, ...LEFT, maxWidth: 106, at: [24, 31] }),
  text(ui, '现价:', { ...LEFT, bold: true, at: [-34, -4] }),
  price(ui, 'costNode', { color: COLOR.chilliDark, anchor: [0, 0.5], at: [24, -4] }),
  ui.plain({ sprite: 'image/form/activity/discount', angle: 14, at: [-114, 76] }, [
    text(ui, '8折', onPicture(FONT.note)),
  ]),
  button(ui, 'buyBtn', { text: '购买', textName: 'awardCountLabel', kind: 'secondary', width: 180, at: [0, -71] }),
]);
