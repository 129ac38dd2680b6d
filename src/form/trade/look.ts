/** The places in the market's picture of a stall, and the look that the pop-ups about goods share. */
import {
  COLOR,
  FONT,
  HEADING,
  heading,
  LEFT,
  label,
  onPicture,
  type Pair,
  panel,
  price,
  RIGHT,
  row,
  section,
  stage,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import type { Entry, Ui } from '../../engine';
import { ATTR_SIZE } from '../base/AttrGrid';
import type { GoodsDialog } from './GoodsDialog';
import type { TradeGoodsGrid } from './TradeGoodsGrid';

export const art = (name: string) => `image/form/trade/${name}`;

export const STALL: Pair = [888, 568];
/** The shelves on the stall's left. */
export const SHELVES = { size: [606, 510], at: [-132, -22] } as const;
/** Middle of the corner at the right, where the shopkeeper stands. */
export const CORNER_X = 313;
export const GOODS_CELL: Pair = [146, 164];

/** A picture with a text for a list without goods (`none`), or below a list with only a few (`more`). */
export const bareShelves = (scene: 'shelf' | 'table', none: string, more = '') => [
  quiet(scene, none, more, COLOR.enamel),
];

export const secretMark = <C>(ui: Ui<C>): Entry =>
  ui.plain({ sprite: art('secret'), size: [32, 32] }, [
    text(ui, '密', { fontSize: FONT.note, bold: true, color: COLOR.enamel }),
  ]);

/** A card or a prop on its mat. `priceParts` show the price, which each screen puts in another place. */
export const goodsOnMat = (ui: Ui<TradeGoodsGrid>, priceParts: readonly Entry[]): Entry[] => [
  ui.plain({ sprite: art('mat'), at: [0, 20] }),
  label(ui, 'nameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 128, at: [0, 61] }),
  ui.node('cardNode', {}, [
    ui.node('cardViewNode', { at: [0, -30], scale: 0.85 }),
    // In the picture of a card, the food stands left of the middle, so the picture is moved to the right.
    ui.sprite('cardSprite', { at: [17, 6] }),
    ui.sprite('starSprite', { at: [44, -22] }),
  ]),
  ui.node('propNode', { at: [0, 6] }),
  ...priceParts,
  ui.node('privateNode', { at: [-50, 28] }, [secretMark(ui)]),
];

// ---------------------------------------------------------------- pop-ups

type DialogUi = Ui<GoodsDialog>;

/** The column with the facts, beside the picture: its left edge, middle and right edge (x), and its width. */
export const FACTS = { left: -72, middle: 158, right: 388, width: 460 } as const;
export const DEAL_BUTTON = { look: 'l', width: 260, at: [FACTS.middle, -206] } as const;
const PICTURE_X = -240;

const cardPart = (ui: DialogUi, more: Entry[]): Entry =>
  ui.node('cardNode', {}, [
    ui.node('cardViewNode', { at: [PICTURE_X, -92], scale: 2 }),
    ui.node('cardGridNode', { at: [PICTURE_X, -30], scale: 1.6 }),
    label(ui, 'baseTypeLabel', { ...onPicture(FONT.note), at: [PICTURE_X, 140] }),
    heading(ui, '天赋能力', { width: FACTS.width, at: [FACTS.middle, 204] }),
    ui.slots('talentsNode', 2, { size: ATTR_SIZE, stepX: 62, at: [FACTS.left + 57, 150] }),
    label(ui, 'talentTimeLabel', { ...RIGHT, at: [FACTS.right, 150] }),
    label(ui, 'tradeCountLabel', { ...LEFT, maxWidth: FACTS.width, at: [FACTS.left, 96] }),
    ...more,
  ]);

const propPart = (ui: DialogUi, count: Entry): Entry =>
  ui.node('propNode', {}, [
    ui.node('propGridNode', { at: [PICTURE_X, -26], scale: 1.8 }),
    heading(ui, '道具', { width: FACTS.width, at: [FACTS.middle, 204] }),
    text(ui, '类型：', { ...LEFT, at: [FACTS.left, 150] }),
    label(ui, 'propTypeLabel', { ...HEADING, ...LEFT, at: [FACTS.left + 100, 150] }),
    label(ui, 'tradeTypeLabel', { ...RIGHT, color: COLOR.good, at: [FACTS.right, 150] }),
    text(ui, '寄售数量：', { ...LEFT, at: [FACTS.left, 90] }),
    count,
  ]);

interface DialogParts {
  title: string;
  /** Further facts about a card. */
  card: Entry[];
  /** Shows or asks for the count of a prop, to the right of the caption "寄售数量" (how many to sell). */
  count: Entry;
  /** The terms of the deal, placed from the middle of their section. */
  terms: Entry[];
  button: Entry;
}

/** At the left the goods on a scale; at the right the facts about them, the terms of the deal and the button. */
export const goodsDialog = (ui: DialogUi, { title, card, count, terms, button }: DialogParts): Entry[] =>
  panel(ui, { size: [840, 540], at: [0, -16], title, close: 'closeBtn' }, [
    stage(ui, { size: [300, 464], color: '#7FB8A4', at: [PICTURE_X, -8] }, [ui.plain({ sprite: art('scale') })]),
    label(ui, 'nameLabel', { ...onPicture(FONT.value), maxWidth: 270, at: [PICTURE_X, 178] }),
    cardPart(ui, card),
    propPart(ui, count),
    section(ui, { size: [FACTS.width, 188], at: [FACTS.middle, -62] }, terms),
    button,
  ]);

/** The pop-up about goods that are on sale already, where no terms can be changed. */
export const listedDialog = (
  ui: DialogUi,
  { title, caption, button }: { title: string; caption: string; button: Entry },
  priceNotes: Entry[] = [],
): Entry[] =>
  goodsDialog(ui, {
    title,
    button,
    card: [],
    count: label(ui, 'countLabel', { ...HEADING, ...LEFT, at: [FACTS.left + 116, 90] }),
    terms: [
      text(ui, caption, { ...HEADING, at: [0, 62] }),
      price(ui, 'priceNode', { fontSize: 34, at: [0, 12] }),
      ...priceNotes,
      row(ui, { bind: 'privateNode', at: [0, -62] }, [
        secretMark(ui),
        text(ui, '私密对象'),
        label(ui, 'privateUinLabel', HEADING),
      ]),
    ],
  });
