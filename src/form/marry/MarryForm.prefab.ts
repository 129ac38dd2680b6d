/*
 * Lays out the marriage hall: a stage with two figures and the strip of weekly points at the left,
 * and a column of panels and buttons at the right. What single players see and what couples see
 * lies on the same spots, and `MarryForm` shows one set at a time. The node names are the fields
 * through which that class reaches them.
 */
import {
  button,
  COLOR,
  FONT,
  featureButton,
  HEADING,
  heading,
  IN_BAR,
  LEFT,
  label,
  NOTE,
  onPicture,
  PAGE,
  pageHead,
  plate,
  progressBar,
  section,
  stage,
  text,
} from '../../components/kit';
import { ClearOfCamera } from '../../core/ClearOfCamera';
import { prefab, type Ui } from '../../engine';
import { marryPicture, ROSE } from './look';
import { MarryForm } from './MarryForm';

/**
 * Centre of the right column, shared by the panel, the plate and the two large buttons.
 */
const SIDE_X = 548;
/**
 * Width of the bar and also of the node that holds its marks. They must agree, since `MarryForm`
 * places each mark at a share of that node's width.
 */
const STRIP = 720;
/**
 * Anchored at the middle of the lower edge, so a figure's y is the ground it stands on, whatever
 * its scale.
 */
const FIGURE = { size: [130, 210], anchor: [0.5, 0] } as const;
const STEPS = [
  ['求婚', '选好婚礼和心上人'],
  ['答应', '等对方点头'],
  ['成亲', '由你确认，喜礼送进背包'],
] as const;

/**
 * The node for the marks is anchored at its left edge, which lies at the bar's left end: 92 - 720
 * / 2 = -268. A mark's x therefore counts from the start of the bar. Five hearts are made, and
 * `MarryForm` hides those without a goal; a sixth goal would get no heart.
 */
const hotLoveStrip = (ui: Ui<MarryForm>) =>
  ui.node('hotLoveNode', { size: [1032, 92], at: [0, -236] }, [
    plate(ui, { size: [1032, 92] }),
    text(ui, '热恋值', { ...HEADING, ...LEFT, fontSize: FONT.name, color: COLOR.enamel, at: [-488, 15] }),
    label(ui, 'hotLoveLabel', {
      ...HEADING,
      ...LEFT,
      fontSize: FONT.name,
      color: COLOR.yolk,
      maxWidth: 100,
      at: [-406, 15],
    }),
    text(ui, '（每周一 00：00重置）', { ...NOTE, ...LEFT, color: COLOR.mint, at: [-498, -19] }),
    progressBar(ui, 'hotLoveBar', { width: STRIP, at: [92, 10] }),
    ui.node(
      'hotLoveMarksNode',
      { size: [STRIP, 48], anchor: [0, 0.5], at: [92 - STRIP / 2, 10] },
      Array.from({ length: 5 }, () =>
        ui.plain({ sprite: marryPicture('heart'), size: [52, 48] }, [
          text(ui, '', { ...onPicture(FONT.note), at: [0, -36] }),
        ]),
      ),
    ),
  ]);

/**
 * The steps lie at y = 76, -20 and -116. Each is 88 high, which leaves gaps of 8. A fourth would
 * reach below the panel, whose lower edge is at -186.
 */
const singlePanel = (ui: Ui<MarryForm>) =>
  ui.node('singleNode', {}, [
    heading(ui, '三步成家', { width: 400, at: [0, 150] }),
    ...STEPS.map(([step, note], i) =>
      section(ui, { size: [404, 88], at: [0, 76 - 96 * i] }, [
        ui.plain({ sprite: marryPicture('heart'), size: [61, 56], at: [-152, 0] }),
        text(ui, String(i + 1), { ...onPicture(FONT.body), at: [-152, 2] }),
        text(ui, step, { ...HEADING, ...LEFT, at: [-104, 15] }),
        text(ui, note, { ...LEFT, at: [-104, -17] }),
      ]),
    ),
  ]);

const couplePanel = (ui: Ui<MarryForm>) =>
  ui.node('coupleNode', {}, [
    heading(ui, '亲密度', { width: 400, at: [0, 150] }),
    ui.plain({ sprite: marryPicture('heart'), at: [0, 84] }),
    label(ui, 'loveLevelNameLabel', {
      ...HEADING,
      fontSize: FONT.page,
      color: COLOR.chilli,
      maxWidth: 380,
      at: [0, 14],
    }),
    progressBar(ui, 'loveLevelBar', { width: 380, at: [0, -34] }, [label(ui, 'loveLevelLabel', IN_BAR)]),
    label(ui, 'mateNameLabel', { ...HEADING, maxWidth: 380, at: [0, -72] }),
    label(ui, 'weddingTimeLabel', { at: [0, -102] }),
    button(ui, 'divorceBtn', { text: '离婚', kind: 'danger', look: 's', at: [-148, -144] }),
  ]);

/**
 * The left figure's node sits in a wrapper with a scale of -1 in x, which mirrors whatever is put
 * into it. `weddingBtn` and `marryPassBtn` have the same place and size, so only one of them may
 * be visible.
 */
export default prefab(MarryForm, PAGE, (ui) => [
  pageHead(ui, { title: '结婚礼堂', back: 'closeBtn' }),
  stage(ui, { size: [1080, 600], color: ROSE, focus: [0, 60], at: [-236, -36], with: [ClearOfCamera] }, [
    ui.plain({ sprite: marryPicture('hall') }),
    ui.plain({ at: [-250, -160], scale: 1.45 }, [ui.plain({ scale: [-1, 1] }, [ui.node('roleNode', FIGURE)])]),
    ui.node('mateRoleNode', { ...FIGURE, at: [250, -160], scale: 1.45 }),
    hotLoveStrip(ui),
  ]),
  section(ui, { size: [456, 372], light: true, at: [SIDE_X, 78], with: [ClearOfCamera] }, [
    singlePanel(ui),
    couplePanel(ui),
  ]),
  plate(ui, { size: [456, 124], at: [SIDE_X, -182] }, [
    featureButton(ui, 'shopBtn', { icon: 'shop', text: '爱情商店', at: [-140, 8], scale: 1.15 }),
    featureButton(ui, 'rankBtn', { icon: 'rank', text: '热恋排行', at: [0, 8], scale: 1.15 }),
    featureButton(ui, 'helpBtn', { icon: 'book', text: '帮助', at: [140, 8], scale: 1.15 }),
  ]),
  button(ui, 'weddingBtn', { text: '举办婚礼', look: 'l', width: 452, at: [SIDE_X, -298] }),
  button(ui, 'marryPassBtn', { text: '爱的试炼', look: 'l', width: 452, at: [SIDE_X, -298] }),
]);
