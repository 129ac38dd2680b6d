import { FONT, HEADING, LEFT, label, NOTE, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { art } from './look';
import { PersonalShopGrid } from './PersonalShopGrid';

const size = [146, 122] as const;
const FIGURE = { ...NOTE, ...LEFT };

export default prefab(PersonalShopGrid, { size, sprite: art('place') }, (ui) => [
  ui.node('shopNode', { size, sprite: picture('section_light') }, [
    label(ui, 'nameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 130, at: [0, 43] }),
    ui.sprite('levelSprite', { size: [66, 58], at: [-32, -1] }),
    label(ui, 'countLabel', { ...FIGURE, maxWidth: 62, at: [7, 12] }),
    ui.plain({ sprite: picture('currency_1'), size: [20, 20], at: [15, -13] }),
    label(ui, 'coinLabel', { ...FIGURE, maxWidth: 43, at: [27, -13] }),
    label(ui, 'moneyLabel', { ...NOTE, fontSize: FONT.note, maxWidth: 130, at: [0, -44] }),
  ]),
]);
