/*
 * Builds the node tree that ChapterForm works with: the scrolling strip of chapters, the bar at
 * the top left, the award panel at the left edge, and the editor and close buttons. A node built
 * under a name belongs to the form's field of that name, so a rename has to be made in both
 * places. The chapter views have no name; the form reaches them as the children of the scroll
 * view's content. Labels and sprites that depend on the player's progress start empty, and the
 * form fills them.
 */
import {
  button,
  COLOR,
  FONT,
  featureButton,
  LEFT,
  label,
  PAGE,
  picture,
  plate,
  Strips,
  text,
} from '../../components/kit';
import { feature, type LabelOptions, type NodeOptions, prefab, type Ui } from '../../engine';
import { ChapterForm } from './ChapterForm';
import { chapterPicture } from './look';
import { CHAPTER_WIDTH } from './strip';

/**
 * Half of it also sets the foot of the strip: the content has its anchor at its lower left corner
 * and sits at y -360.
 */
const HEIGHT = 720;
/** As wide as the widest screen. */
const WIDTH = 1800;
/**
 * Views are reused while the strip moves, so this doesn't grow with the number of chapters. They
 * start inactive and appear once the form gives them a chapter.
 */
const VIEWS = 4;
/**
 * Spread into the labels below before their own options, so that a label can still replace a
 * single value such as the font size.
 */
const VALUE: LabelOptions = { fontSize: FONT.body, bold: true, color: COLOR.enamel };
const CAPTION: LabelOptions = { fontSize: FONT.note, bold: true, color: COLOR.mint };

/** The chapters' pictures are transparent above the counter. The wall behind them depends on the map type. */
const strip = (ui: Ui<ChapterForm>) => [
  ui.sprite('backgroundSprite', { size: [WIDTH, 200], at: [0, 260], with: [Strips] }),
  ui.plain({ size: [WIDTH, HEIGHT], with: [feature(Strips, { path: 'image/chapter/counter' })] }),
  ui.scrollView(
    'chapterScrollView',
    {
      size: [1600, HEIGHT],
      widget: 'fill',
      horizontal: true,
      vertical: false,
      content: { anchor: [0, 0], at: [0, -HEIGHT / 2] },
    },
    Array.from({ length: VIEWS }, () => ui.plain({ sprite: {}, size: [CHAPTER_WIDTH, HEIGHT], active: false })),
  ),
];

/**
 * The anchor is at the left end, so x runs from 0 to 668: the vitality button, 212 wide and
 * centred at 562, ends at 562 + 106 = 668. A wider part needs a wider node.
 */
const head = (ui: Ui<ChapterForm>) =>
  ui.node('headNode', { size: [668, 80], anchor: [0, 0.5], widget: { left: 30 }, at: [0, 308] }, [
    ui.button('mapTypeBtn', { size: [300, 80], at: [150, 0] }, [
      plate(ui, { size: [270, 68], at: [15, -2] }),
      ui.plain({ sprite: picture('feature'), size: [82, 87], at: [-112, -2] }),
      ui.sprite('mapTypeSprite', { at: [-112, 0] }),
      label(ui, 'chapterNameLabel', { ...VALUE, ...LEFT, fontSize: FONT.name, maxWidth: 160, at: [-60, 11] }),
      label(ui, 'mapTypeNameLabel', { ...CAPTION, ...LEFT, at: [-60, -18] }),
      ui.plain({ sprite: chapterPicture('unfold'), at: [120, -2] }),
    ]),
    plate(ui, { size: [92, 40], at: [378, -2] }, [
      ui.plain({ sprite: picture('star_on'), size: [46, 46], at: [-42, 2] }),
      label(ui, 'totalStarLabel', { ...VALUE, maxWidth: 56, at: [10, 0] }),
    ]),
    ui.button('passVitalityBtn', { sprite: picture('plate'), size: [212, 40], at: [562, -2] }, [
      ui.plain({ sprite: chapterPicture('vitality'), at: [-102, 1] }),
      text(ui, '通关体力', { ...CAPTION, ...LEFT, at: [-74, 0] }),
      label(ui, 'passVitalityLabel', { ...VALUE, maxWidth: 56, at: [41, 0] }),
      ui.plain({ sprite: picture('plus'), at: [86, 0] }),
    ]),
  ]);

/** Narrow enough not to cover the first stage, even on phones with a notch. */
const awards = (ui: Ui<ChapterForm>) =>
  ui.node('awardNode', { size: [94, 246], widget: { left: 0 }, at: [0, 80] }, [
    plate(ui, { size: [94, 246], blocker: true }),
    featureButton(ui, 'starAwardBtn', { icon: 'chest', text: '三星奖励', at: [0, 76] }),
    ui.plain({ sprite: picture('star_on'), size: [20, 20], at: [-27, 14] }),
    label(ui, 'starCountLabel', { ...VALUE, ...LEFT, fontSize: FONT.note, maxWidth: 52, at: [-15, 13] }),
    ui.plain({ sprite: picture('divider'), size: [60, 2], at: [0, -10], opacity: 90 }),
    featureButton(ui, 'weeklyPassBtn', { icon: 'rank', text: '一周竞赛', at: [0, -58] }),
  ]);

/** The wall and the counter go on above and below the design, so the ground does not have to. */
const GROUND: NodeOptions = { ...PAGE, sprite: { path: chapterPicture('ground'), isCover: true }, with: [] };

/**
 * The editor button starts hidden; the form shows it to accounts of the editor group when it
 * loads.
 */
export default prefab(ChapterForm, GROUND, (ui) => [
  ...strip(ui),
  head(ui),
  awards(ui),
  button(ui, 'editorBtn', {
    text: '编辑地图位置',
    textName: 'editorLabel',
    kind: 'secondary',
    width: 170,
    at: [400, 308],
    active: false,
  }),
  ui.button('closeBtn', { size: [96, 96], widget: { right: 0 }, at: [0, 309] }, [
    ui.plain({ sprite: picture('close') }),
  ]),
]);
