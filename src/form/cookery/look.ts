/**
 * The look of the dish board: the chosen dish and its terms at the left, all dishes at the right. The board is 960 x
 * 540, and positions count from its middle.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  IN_BAR,
  LEFT,
  label,
  NOTE,
  niche,
  picture,
  plate,
  progressBar,
  row,
  section,
  text,
} from '../../components/kit';
import type { Entry, LabelOptions, Ui } from '../../engine';
import { CookeryAttrItem } from './CookeryAttrItem';
import type { DishBoard } from './DishBoard';
import { DISHES_A_PAGE } from './dishes';

type Own = Ui<DishBoard>;

/** The tray that the board fills. */
export const DISH_PANEL = { size: [1020, 616], at: [54, -34] } as const;

/**
 * The terms reach from x -480 to -96 and the button from -80 to 80, so together they are as wide
 * as the 560 sections above them.
 */
const TERMS = { size: [384, 122], at: [-288, -209] } as const;
const BUTTON = { look: 'l', width: 160, at: [0, -209] } as const;
const BIG = { fontSize: 32, bold: true };
/** A dish may strengthen four cards, whose names take two lines. */
const EFFECT: LabelOptions = { ...HEADING, fontSize: FONT.note, lineHeight: 24, wrapWidth: 362 };

/** Shows what a dish needs, below its picture. */
const needs = (ui: Own, caption: string, children: Entry[]) =>
  section(ui, { size: [560, 98], at: [-200, -89] }, [text(ui, caption, { ...HEADING, at: [-214, 12] }), ...children]);

/** One of the cards that a dish needs, with a tick or a lock. */
const guest = (ui: Own) =>
  ui.plain({ size: [92, 0] }, [ui.plain(), ui.plain({ sprite: picture('missing'), at: [32, 14] })]);

/**
 * The side for making a dish. It stands on the same ground as levelPart, so only one of the two
 * may be visible at a time. The four guests take 4 * 92 + 3 * 4 = 380 of the width. In the terms,
 * descLabel hangs from its top left corner and grows downwards: two lines of 24 end at 1 - 48 =
 * -47, still above the edge at -61.
 */
const makePart = (ui: Own) =>
  ui.node('composeCookeyNode', {}, [
    needs(ui, '制作材料', [
      label(ui, 'collectCardLabel', { ...NOTE, at: [-214, -16] }),
      row(
        ui,
        { bind: 'materialCardListNode', gap: 4, at: [60, -32] },
        Array.from({ length: 4 }, () => guest(ui)),
      ),
    ]),
    section(ui, TERMS, [
      label(ui, 'functionDescLabel', { ...EFFECT, ...LEFT, color: COLOR.good, at: [-181, 34] }),
      ui.plain({ sprite: picture('divider'), size: [362, 2], at: [0, 7] }),
      text(ui, '出处', { ...HEADING, ...LEFT, fontSize: FONT.note, at: [-181, -11] }),
      label(ui, 'descLabel', {
        ...LEFT,
        fontSize: FONT.note,
        wrapWidth: 306,
        lineHeight: 24,
        anchor: [0, 1],
        at: [-133, 1],
      }),
    ]),
    button(ui, 'composeCookeryBtn', { text: '制作', ...BUTTON }),
  ]);

/**
 * These labels belong to CookeryAttrItem and not to the board, hence the other type of ui. The
 * value now and the value at the next level stand on either side of the arrow.
 */
const attrLine = (ui: Ui<CookeryAttrItem>) => [
  label(ui, 'cookeryAttrNameLabel', { ...EFFECT, at: [0, 34] }),
  text(ui, '当前', { ...NOTE, at: [-152, -20] }),
  label(ui, 'cookeryAttrLabel', { ...BIG, color: COLOR.ink, at: [-82, -18] }),
  ui.plain({ sprite: picture('arrow_to'), at: [0, -18] }),
  label(ui, 'nextCookeryAttrLabel', { ...BIG, color: COLOR.good, at: [78, -18] }),
  text(ui, '下一级', { ...NOTE, at: [148, -20] }),
];

/**
 * The side for raising a dish, with its boxes in the same places as those of makePart. ui.for
 * switches the builder to CookeryAttrItem, because that component, put on cookeryAttrNode by
 * `with`, owns the labels. Places inside the button count from its middle, so the red dot at 72
 * sits near the right edge at 80.
 */
const levelPart = (ui: Own) =>
  ui.node('upgradeCookeyNode', {}, [
    needs(ui, '需要材料', [
      text(ui, '升级时用掉', { ...NOTE, at: [-214, -16] }),
      ui.node('materialGridNode', { at: [-104, 0] }),
      progressBar(ui, 'levelProgressBar', { width: 300, at: [102, 0] }, [label(ui, 'levelLabel', IN_BAR)]),
    ]),
    section(ui, TERMS, [ui.node('cookeryAttrNode', { with: [CookeryAttrItem] }, attrLine(ui.for(CookeryAttrItem)))]),
    button(ui, 'upgradeCookeyBtn', { text: '升级', ...BUTTON }, [
      ui.node('redDotNode', { sprite: picture('lamp_red'), at: [72, 28] }),
    ]),
  ]);

/** The heights (y) of the three shelves on which the dishes stand. */
const SHELVES = [120, -36, -192] as const;
const turn = { kind: 'secondary', look: 's' } as const;

/**
 * The step of 156 between the rows of dishes equals the distance between the shelves (120, -36,
 * -192), so every row keeps the same height above its shelf; change both together. Three columns
 * turn the nine dishes of a page into three rows. Crockery and spices are anchored at their lower
 * edge to stand on the second and third shelf, and they share freeShelvesNode so that one switch
 * shows or hides both.
 */
export const dishBoardParts = (ui: Own): Entry[] => [
  niche(ui, { size: [560, 300], at: [-200, 120] }, [
    ui.plain({ sprite: 'image/form/cookery/counter' }),
    plate(ui, { size: [176, 46], at: [-178, 113] }, [
      label(ui, 'cookeryNameLabel', { ...HEADING, fontSize: FONT.name, color: COLOR.enamel, maxWidth: 156 }),
    ]),
    ui.slots('cookeryGridNode', 1, { size: [104, 104], scale: 1.68, at: [0, 4] }),
  ]),
  makePart(ui),
  levelPart(ui),
  section(ui, { size: [384, 540], at: [288, 0] }, [
    ...SHELVES.map((y) => ui.plain({ sprite: 'image/form/cookery/shelf', at: [0, y] })),
    ui.node('freeShelvesNode', {}, [
      ui.plain({ sprite: 'image/form/cookery/crockery', anchor: [0.5, 0], at: [0, SHELVES[1] + 3] }),
      ui.plain({ sprite: 'image/form/cookery/spices', anchor: [0.5, 0], at: [0, SHELVES[2] + 3] }),
    ]),
    ui.slots('cookeryGridListNode', DISHES_A_PAGE, {
      size: [104, 104],
      columns: 3,
      stepX: 122,
      stepY: 156,
      at: [0, 50],
    }),
    button(ui, 'prvPageBtn', { text: '上一页', ...turn, at: [-122, -242] }),
    label(ui, 'pageLabel', { ...HEADING, at: [0, -242] }),
    button(ui, 'nextPageBtn', { text: '下一页', ...turn, at: [122, -242] }),
  ]),
];
