/*
 * Lays out a place in the market. The bare place is the sprite of the cell itself, and `shopNode`,
 * of the same size, covers it with the shop's name, picture, number of goods and money. Hiding
 * that one node is thus enough to show a vacant place.
 */
import { FONT, HEADING, LEFT, label, NOTE, picture, row } from '../../components/kit';
import { prefab } from '../../engine';
import { art, GOODS_CELL as size } from './look';
import { PersonalShopGrid } from './PersonalShopGrid';

export default prefab(PersonalShopGrid, { size, sprite: art('place') }, (ui) => [
  ui.node('shopNode', { size, sprite: picture('section_light') }, [
    label(ui, 'nameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 130, at: [0, 64] }),
    ui.sprite('levelSprite', { size: [54, 48], at: [-39, 16] }),
    label(ui, 'countLabel', { ...NOTE, ...LEFT, maxWidth: 70, at: [-8, 10] }),
    row(ui, { gap: 4, at: [0, -28] }, [
      ui.plain({ sprite: picture('currency_1'), size: [24, 24] }),
      label(ui, 'coinLabel', { ...NOTE, maxWidth: 102 }),
    ]),
    label(ui, 'moneyLabel', { ...NOTE, maxWidth: 130, at: [0, -56] }),
  ]),
]);
