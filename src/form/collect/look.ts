/** The look of the book's pages. Each is 1300 x 540, and positions count from its middle. */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  heading,
  IN_BAR,
  LEFT,
  label,
  NOTE,
  niche,
  type Pair,
  picture,
  progressBar,
  RIGHT,
  scrollBar,
  section,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { type ComponentClass, Mask, prefab, type Ui } from '../../engine';
import type { CollectPanel } from './CollectPanel';
import type { CollectShelf } from './CollectShelf';

/**
 * Shared by the slots on a shelf page and the row that is put into them. Two slots, 316 apart,
 * take 316 + 310 = 626 of the 650 wide box.
 */
export const SOURCE_SIZE = [310, 60] as const;

/**
 * The red dot starts hidden, so a page without anything to claim needs no extra step.
 */
export const awardButton = (ui: Ui<CollectPanel>, at: Pair) =>
  button(ui, 'awardBtn', { text: '奖励', look: 'l', at }, [
    ui.node('redDotNode', { sprite: picture('lamp_red'), at: [92, 28], active: false }),
  ]);

/**
 * The first page and the shelves share these two names, because the fields belong to
 * `CollectPanel`. Only the width and the place differ.
 */
export const collectBar = (ui: Ui<CollectPanel>, width: number, at: Pair) =>
  progressBar(ui, 'collectProgressBar', { width, at }, [label(ui, 'collectCountLabel', IN_BAR)]);

/**
 * Names of the caption and the value on each line, from top to bottom. The index sets the height:
 * -82, -116 and -150.
 */
const LINES = [
  ['baseTypeText', 'baseTypeLabel'],
  ['upgradeTypeText', 'upgradeTypeLabel'],
  ['skillTypeText', 'skillTypeLabel'],
] as const;

/**
 * The text hangs from its top left corner at height 102 and grows downwards. The first line of
 * values is centred at -82, so six rows of 28 end at -66 and just fit above it.
 */
const description = (ui: Ui<CollectShelf>) =>
  section(ui, { size: [292, 364], light: true, at: [282, 0] }, [
    label(ui, 'modelNameLabel', { ...HEADING, fontSize: FONT.title, maxWidth: 260, at: [0, 146] }),
    ui.plain({ sprite: picture('divider'), size: [260, 2], at: [0, 116] }),
    label(ui, 'modelDescLabel', { align: 'left', anchor: [0, 1], wrapWidth: 260, lineHeight: 28, at: [-130, 102] }),
    ...LINES.flatMap(([caption, value], i) => [
      label(ui, caption, { ...LEFT, ...NOTE, maxWidth: 110, at: [-130, -82 - 34 * i] }),
      label(ui, value, { ...RIGHT, bold: true, color: COLOR.rim, maxWidth: 170, at: [130, -82 - 34 * i] }),
    ]),
  ]);

/** `one` is the name for a single thing, in the text about the experience that it brings. */
export const shelfPrefab = <C extends CollectShelf>(type: ComponentClass<C>, one: string) =>
  prefab(type, {}, (own) => {
    // Both stand for the same prefab. `ui` is typed for the parts that only a shelf has, while
    // `page` is typed as the shared helpers `awardButton` and `collectBar` demand.
    const ui = own.for<CollectShelf>(type);
    const page = own.for<CollectPanel>(type);
    return [
      niche(ui, { size: [884, 392], at: [-208, 74] }, [
        // Shows all seven columns of a small battle, which are left of its middle, and the heads in its top row.
        ui.plain({ size: [540, 364], at: [-150, 0], with: [Mask] }, [
          ui.node('miniBattleNode', { scale: 1.06, at: [37, -14] }),
        ]),
        description(ui),
      ]),
      ui.node('fromNode', { sprite: picture('section'), size: [650, 136], at: [-325, -202] }, [
        heading(ui, '获取途径', { width: 614, at: [0, 40] }),
        ui.slots('fromScrollViewNode', 2, { size: SOURCE_SIZE, stepX: 316, at: [0, -20] }),
        ui.node('noSourceNode', { at: [0, -20], active: false }, [
          text(ui, '到关卡和商城里找找看', { color: COLOR.muted }),
        ]),
      ]),
      // The line breaks at the blank, where the number belongs.
      text(ui, `收集${one}获得 经验值`, { ...NOTE, wrapWidth: 164, align: 'right', at: [126, -162] }),
      text(ui, '1点', { ...HEADING, ...RIGHT, color: COLOR.good, at: [142, -175] }),
      awardButton(page, [126, -236]),
      section(ui, { size: [400, 540], at: [450, 0] }, [
        ui.scrollList('gridNode', {
          size: [392, 480],
          at: [0, 26],
          bar: scrollBar(192),
          with: [quiet('shelf', '', '架子就这么长，件件都是宝')],
        }),
        ui.plain({ sprite: picture('divider'), size: [392, 2], at: [0, -215] }),
        text(ui, '收藏进度', { ...HEADING, ...LEFT, at: [-184, -242] }),
        collectBar(page, 272, [48, -242]),
      ]),
    ];
  });
