import { button, FONT, HEADING, LEFT, label, picture } from '../../components/kit';
import { type ComponentClass, prefab } from '../../engine';
import { ShopGrid } from './ShopGrid';

/** The look of an offer: a card of 204 x 160, and the edge around it. */
export const shopGridPrefab = <C extends ShopGrid>(type: ComponentClass<C>) =>
  prefab(type, { size: [208, 164], sprite: picture('section_light') }, (own) => {
    const ui = own.for<ShopGrid>(ShopGrid);
    return [
      ui.plain({ sprite: picture('section'), size: [196, 108], at: [0, 22] }),
      ui.node('propViewNode', { at: [0, 9] }),
      ui.node('cardViewNode', { at: [0, -8], scale: 0.68 }),
      // Above the tallest hats of the figures.
      label(ui, 'propNameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 184, at: [0, 59] }),
      ui.node('costIconNode', { sprite: {}, size: [30, 30], at: [-79, -55] }),
      label(ui, 'costCurrencyLabel', { ...HEADING, ...LEFT, maxWidth: 68, at: [-61, -55] }),
      button(ui, 'buyBtn', { text: '购买', kind: 'secondary', look: 's', width: 84, at: [52, -55] }),
    ];
  });
