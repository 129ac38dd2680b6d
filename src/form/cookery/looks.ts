/** The board of dishes: the counter and its terms at the left, the menu at the right; 1300 x 540 about its origin. */
import {
  button,
  COLOR,
  HEADING,
  LEFT,
  label,
  NOTE,
  niche,
  onPicture,
  picture,
  plate,
  progressBar,
  row,
  section,
  text,
} from '../../components/kit';
import type { Entry, Ui } from '../../engine';
import { PROP_SIZE } from '../base/propParts';
import { CookeryAttrItem } from './CookeryAttrItem';
import type { DishBoard } from './DishBoard';
import { DISHES_A_PAGE } from './dishes';

type Own = Ui<DishBoard>;

/**
 * The left side runs from x -650 to 110. The terms end at -102, and after a gap of 12 the button
 * is centred in what remains: (-90 + 110) / 2 = 10.
 */
const TERMS = { size: [548, 136], at: [-376, -202] } as const;
const BUTTON = { look: 'l', at: [10, -202] } as const;
const BIG = { fontSize: 34, bold: true };

/** A board on the front of the counter, for what a dish takes. */
const needs = (ui: Own, caption: string, children: Entry[]) =>
  section(ui, { size: [600, 116], at: [-270, -50] }, [text(ui, caption, { ...HEADING, at: [-230, 12] }), ...children]);

/**
 * Takes the same ground as levelPart, so the two can't be visible together. The four plain cells
 * have no height and just keep the width for the cards, 4 * 84 + 3 * 20 = 396. The terms start at
 * -254, half the divider's 508, and descLabel ends at -198 + 450 = 252, just inside the divider's
 * right end.
 */
const makePart = (ui: Own) =>
  ui.node('composeCookeyNode', {}, [
    needs(ui, '制作材料', [
      label(ui, 'collectCardLabel', { ...NOTE, at: [-230, -16] }),
      row(
        ui,
        { bind: 'materialCardListNode', gap: 20, at: [60, -32] },
        Array.from({ length: 4 }, () => ui.plain({ size: [84, 0] })),
      ),
    ]),
    section(ui, TERMS, [
      label(ui, 'functionDescLabel', { ...HEADING, ...LEFT, color: COLOR.good, maxWidth: 508, at: [-254, 34] }),
      ui.plain({ sprite: picture('divider'), size: [508, 2], at: [0, 4] }),
      text(ui, '出处', { ...HEADING, ...LEFT, at: [-254, -30] }),
      label(ui, 'descLabel', { ...LEFT, maxWidth: 450, at: [-198, -30] }),
    ]),
    button(ui, 'composeCookeryBtn', { text: '制作', ...BUTTON }),
  ]);

/**
 * Needs the ui of CookeryAttrItem, as its three labels are bound to that component and not to the
 * board.
 */
const attrLine = (ui: Ui<CookeryAttrItem>) => [
  label(ui, 'cookeryAttrNameLabel', { ...HEADING, maxWidth: 508, at: [0, 40] }),
  text(ui, '当前', { ...NOTE, at: [-210, -22] }),
  label(ui, 'cookeryAttrLabel', { ...BIG, color: COLOR.ink, at: [-116, -20] }),
  ui.plain({ sprite: picture('arrow_to'), at: [0, -20] }),
  label(ui, 'nextCookeryAttrLabel', { ...BIG, color: COLOR.good, at: [116, -20] }),
  text(ui, '下一级', { ...NOTE, at: [216, -22] }),
];

/**
 * Matches makePart box for box, so that nothing jumps when one takes the place of the other. The
 * bar and the grid at its left stand where makePart has its row of cards.
 */
const levelPart = (ui: Own) =>
  ui.node('upgradeCookeyNode', {}, [
    needs(ui, '需要材料', [
      text(ui, '升级时用掉', { ...NOTE, at: [-230, -16] }),
      ui.node('materialGridNode', { at: [-116, 0] }),
      progressBar(ui, 'levelProgressBar', { width: 320, at: [104, 0] }, [label(ui, 'levelLabel', onPicture(16))]),
    ]),
    section(ui, TERMS, [ui.node('cookeryAttrNode', { with: [CookeryAttrItem] }, attrLine(ui.for(CookeryAttrItem)))]),
    button(ui, 'upgradeCookeyBtn', { text: '升级', ...BUTTON }, [
      ui.node('redDotNode', { sprite: picture('lamp_red'), at: [92, 28] }),
    ]),
  ]);

/**
 * The niche has to come before the two parts: it reaches down to y -122, and their upper box, from
 * -108 to 8, lies on its lower end and must be drawn over it. The chosen dish and the menu use the
 * same PROP_SIZE and scale. Nine dishes in three columns give three rows, and the divider at -206
 * parts them from the page buttons.
 */
export const dishBoardParts = (ui: Own): Entry[] => [
  niche(ui, { size: [760, 392], at: [-270, 74] }, [
    ui.plain({ sprite: 'image/form/cookery/counter' }),
    plate(ui, { size: [200, 52], at: [-264, 156] }, [
      label(ui, 'cookeryNameLabel', { ...HEADING, fontSize: 26, color: COLOR.enamel, maxWidth: 176 }),
    ]),
    ui.slots('cookeryGridNode', 1, { size: PROP_SIZE, scale: 1.8, at: [0, 66] }),
  ]),
  makePart(ui),
  levelPart(ui),
  section(ui, { size: [524, 540], at: [388, 0] }, [
    ui.slots('cookeryGridListNode', DISHES_A_PAGE, {
      size: PROP_SIZE,
      columns: 3,
      row: 88,
      column: 82,
      scale: 1.8,
      at: [0, 32],
    }),
    ui.plain({ sprite: picture('divider'), size: [516, 2], at: [0, -206] }),
    button(ui, 'prvPageBtn', { text: '上一页', kind: 'secondary', look: 's', at: [-130, -237] }),
    label(ui, 'pageLabel', { ...HEADING, at: [0, -237] }),
    button(ui, 'nextPageBtn', { text: '下一页', kind: 'secondary', look: 's', at: [130, -237] }),
  ]),
];
