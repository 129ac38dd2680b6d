/*
 * Lays out a tall shop card with the name on top, the item's picture in the middle, and the price
 * above the button at the bottom. The ground gets only its picture here; BigShopGrid tints it by
 * the item's grade once an offer is shown.
 */
import { button, FONT, HEADING, LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { BigShopGrid } from './BigShopGrid';

export default prefab(BigShopGrid, { size: [204, 311], sprite: picture('section_light') }, (ui) => [
  ui.sprite('groundSprite', { sprite: picture('ground'), size: [192, 190], at: [0, 54] }),
  ui.node('propViewNode', { at: [0, 40], scale: 1.8 }),
  ui.node('cardViewNode', { at: [0, 18], scale: 1.45 }),
  label(ui, 'propNameLabel', { ...HEADING, maxWidth: 180, at: [0, 128] }),
  ui.node('costIconNode', { sprite: {}, size: [38, 38], at: [-34, -70] }),
  label(ui, 'costCurrencyLabel', { ...HEADING, ...LEFT, fontSize: FONT.value, maxWidth: 90, at: [-8, -70] }),
  button(ui, 'buyBtn', { text: '购买', kind: 'secondary', width: 172, at: [0, -118] }),
]);
