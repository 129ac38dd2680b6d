/** The look of the activities' shops: a stall at the left, and three columns of goods. */
import {
  button,
  COLOR,
  HEADING,
  LEFT,
  label,
  NOTE,
  picture,
  plate,
  price,
  RIGHT,
  row,
  section,
  stage,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { type Bound, type ComponentClass, type Entry, type Label, type Node, prefab, type Ui } from '../../engine';
import type { OfferCell } from './OfferCell';

export const SHOP_SIZE = [1200, 620] as const;
export const SHOP_AT = [0, -30] as const;
export const OFFER_GRID = { colCount: 3, itemSpaceX: 4, itemSpaceY: 4 };

export const offerPrefab = <C extends OfferCell>(type: ComponentClass<C>, more: (ui: Ui<C>) => Entry[] = () => []) =>
  prefab(type, { size: [288, 160], sprite: picture('section_light') }, (own) => {
    const ui = own.for<OfferCell>(type);
    return [
      ui.node('propNode', { at: [-94, 26] }),
      label(ui, 'propNameLabel', { ...HEADING, ...LEFT, maxWidth: 180, at: [-48, 44] }),
      row(ui, { gap: 6, anchor: [0, 0.5], at: [-50, 10] }, [
        label(ui, 'costTextLabel', { ...NOTE, maxWidth: 90 }),
        price(ui, 'costNode'),
      ]),
      label(ui, 'awardCountLabel', { ...LEFT, maxWidth: 130, at: [-128, -42] }),
      button(ui, 'buyBtn', { text: '购买', kind: 'secondary', look: 's', width: 116, at: [72, -42] }),
      ...more(own),
    ];
  });

/** The list of goods. The space below it is for a `footnote`. */
export const offerList = <C>(ui: Ui<C>, name: Bound<C, Node>): Entry =>
  section(ui, { size: [888, 512], at: [130, 8] }, [
    ui.scrollList(name, {
      size: [876, 500],
      with: [quiet('shelf', '货都卖完了，改天再来', '货架就这么长，改天再来逛')],
    }),
  ]);

export const footnote = <C>(ui: Ui<C>, name: Bound<C, Label>, side: 'left' | 'right'): Entry =>
  label(
    ui,
    name,
    side === 'left' ? { ...LEFT, maxWidth: 480, at: [-306, -268] } : { ...RIGHT, maxWidth: 390, at: [566, -268] },
  );

/** The stall at the left, 252 x 544. The positions of its children count from its middle. */
export const stall = <C>(ui: Ui<C>, art: string, color: string, children: readonly Entry[]): Entry =>
  stage(ui, { size: [252, 544], color, focus: [0, -110], at: [-448, -8] }, [
    ui.plain({ sprite: `image/form/draw/stall_${art}`, anchor: [0.5, 0], at: [0, -267] }),
    ...children,
  ]);

/** Shows how much the player has of something. */
export const holding = <C>(ui: Ui<C>, name: Bound<C, Label>, icon: string, at: readonly [number, number]): Entry =>
  plate(ui, { size: [208, 44], at }, [
    ui.plain({ sprite: icon, size: [38, 38], at: [-78, 0] }),
    label(ui, name, { ...HEADING, color: COLOR.enamel, maxWidth: 140, at: [16, 0] }),
  ]);
