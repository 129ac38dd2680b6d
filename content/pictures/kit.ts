/** Frames and signs of every screen, under "image/form/base/". */
import { icon } from '../art/icons';
import {
  BUTTON_SIZES,
  type ButtonKind,
  type ButtonSize,
  backdrop,
  button,
  checkBox,
  closeButton,
  editBox,
  itemCell,
  menuEntry,
  moreBelow,
  panel,
  plate,
  progress,
  redDot,
  ribbon,
  section,
  tab,
  toast,
} from '../art/kit';
import { BEYOND } from '../art/scenery';
import { at, box, C, dot, edge, ink, line, mix, shape, star, times, turned } from '../art/shapes';
import { beyond, type PictureSource } from './picture';

/**
 * `more` is spread last, so whatever it holds wins over the path, size and drawing given before
 * it.
 */
const base = (
  name: string,
  size: readonly [number, number],
  svg: string,
  more: Partial<PictureSource> = {},
): PictureSource => ({
  path: `image/form/base/${name}`,
  size,
  svg,
  ...more,
});

/**
 * Kept in a constant because the list below needs it twice: as a picture of its own, and as the
 * one that `beyond` builds the surroundings for.
 */
const kitchenTiles = base('backdrop', [1800, 720], backdrop(1800, 720));

/** The outline reaches half its width beyond the shape: every sliced frame leaves `EDGE` around itself. */
const EDGE = 2;
/**
 * Takes the size of the bare shape, drawn from (0, 0), and adds the room for its outline. The
 * border grows by `EDGE` too, since it is counted from the edge of the picture. `lip` adds height
 * at the bottom only. The panel, 180 by 180 with a border of 64 and a lip of 8, becomes 184 by 192
 * with a border of 66.
 */
const framed = (name: string, width: number, height: number, border: number, svg: string, lip = 0) =>
  base(name, [width + 2 * EDGE, height + 2 * EDGE + lip], svg, { origin: [EDGE, EDGE], border: border + EDGE });

/**
 * The width of a button's unstretched ends. As a `Record` it must name each size, or it won't
 * compile.
 */
const BUTTON_BORDERS: Record<ButtonSize, number> = { l: 26, m: 20, s: 16 };
/**
 * The compiler doesn't check that this list is complete: a kind that is missing here gets no
 * pictures.
 */
const BUTTON_KINDS: ButtonKind[] = ['primary', 'secondary', 'danger', 'disabled'];

/**
 * Draws each kind in each size, under names such as `button_primary_l`. The text is left empty, so
 * one frame serves any label.
 */
const buttons = (['l', 'm', 's'] as const).flatMap((size) =>
  BUTTON_KINDS.map((kind) => {
    // Only the height is taken. The width comes from the border, as the middle is there to be
    // stretched.
    const [, height] = BUTTON_SIZES[size];
    const border = BUTTON_BORDERS[size];
    // The width stands here twice, for the frame and for the drawing, and both must agree or the
    // right end is cut off or misplaced. Size l has 26 * 2 + 24 = 76, so its picture is 80 wide,
    // and two borders of 28 leave 24 to stretch.
    return framed(
      `button_${kind}_${size}`,
      border * 2 + 24,
      height,
      border,
      button('', { kind, size, width: border * 2 + 24 }),
    );
  }),
);

/**
 * Grades run from 0 to 5, and the number is part of the picture's name.
 */
const grades = Array.from({ length: 6 }, (_, grade) =>
  base(`grade_${grade}`, [72, 72], itemCell(' ', { grade }), { origin: [2, 2] }),
);

/**
 * The dark disc lies 3 lower and is 1 larger than the light one, so it shows below it as a thick
 * rim, down to y = 51 against 47.
 */
const back = dot(24, 27, 24, C.ink) + dot(24, 24, 23, C.enamel, edge()) + line('M30,14 L18,24 L30,34', 6);

/** Four tiles in two rows. The lower row is moved by half a tile. */
const tile = (i: number) =>
  box((i % 2) * 64 + (i > 1 ? 34 : 2), i > 1 ? 50 : 2, 60, 44, 7, i % 3 ? '#286063' : '#225457');
/**
 * A wedge of about 15 degrees, since 52 / 193 is the tangent of its angle. Twelve of them, 30
 * degrees apart, leave gaps as wide as the rays. They are about 200 long, more than the 181 from
 * the middle of the picture to its corners, so their ends are never seen.
 */
const ray = (i: number) => shape('M0,0 L0,-200 L52,-193Z', '#FFF3E0', `opacity=".12" transform="rotate(${i * 30})"`);
/** On the turntable, seen from above: a chilli, peas, a bun, an egg, a mushroom and tea. */
const SERVED = [
  line('M-8,4 Q0,9 8,-5', 8) + line('M-8,4 Q0,9 8,-5', 4, C.chilli),
  dot(-5, 3, 4.5, C.scallion) + dot(5, 3, 4.5, C.scallion) + dot(0, -5, 4.5, C.scallion),
  dot(0, 0, 9.5, C.dough) + line('M0,-7 V-2 M6,4 L2,1 M-6,4 L-2,1', 2),
  dot(1, 0, 6.5, C.yolk),
  dot(0, 0, 9.5, '#B9743C') + line('M-5,0 h10 M0,-5 v10', 2.5, C.enamel),
  dot(0, 0, 10, C.porcelain) + dot(0, 0, 6, C.mint),
];
/** The turntable has a dark ground, so that it doesn't look like a part of what it lies on. */
const turntable =
  dot(0, 0, 88, C.ink, 'opacity=".6"') +
  dot(0, 0, 72, C.rim, edge(4)) +
  dot(0, 0, 65, C.wood, edge(2.5)) +
  dot(0, 0, 31, C.enamel, edge()) +
  SERVED.map((food, i) => turned(i * 60, at(0, -48, ink(dot(0, 0, 15, C.enamel) + food, 2)))).join('');

const GOOD = '#3F7A22';
/**
 * The bar is painted last and crosses both rings, which have no fill and let the ground show
 * through.
 */
const seal =
  dot(0, 0, 33, 'none', edge(3, GOOD)) + dot(0, 0, 27, 'none', edge(1.5, GOOD)) + box(-46, -15, 92, 30, 6, GOOD);

/**
 * A border of four numbers gives the two sides first, then top and bottom: the ribbon's 76, 76,
 * 31, 31 leave 140 by 2 of its 292 by 64. The track of the progress bar is the whole bar with its
 * fill cut out by a pattern. That pattern depends on the exact x and colour that `progress`
 * writes: if either changes, nothing matches, and the fill stays in the track without any error.
 */
export const kitPictures: PictureSource[] = [
  ...buttons,
  ...grades,
  framed('panel', 180, 180, 64, panel(180, 180, { close: false }), 8),
  base('ribbon', [292, 64], ribbon('', 200), { origin: [146, 32], border: [76, 76, 31, 31] }),
  base('close', [50, 54], closeButton(), { origin: [25, 25] }),
  base('back', [50, 54], back, { origin: [1, 1] }),
  framed('section', 34, 34, 16, section(34, 34)),
  framed('section_light', 34, 34, 16, section(34, 34, C.enamel)),
  framed('tab_on', 60, 42, 16, tabFrame(true)),
  framed('tab_off', 60, 42, 16, tabFrame(false)),
  base('side_tab_on', [127, 62], tab('', { on: true, side: true }), { origin: [2, 2] }),
  base('side_tab_off', [114, 62], tab('', { side: true }), { origin: [2, 2] }),
  base('menu_on', [204, 56], menuEntry('', { on: true }), { origin: [2, 2] }),
  base('menu_off', [204, 56], menuEntry(''), { origin: [2, 2] }),
  base('submenu_on', [204, 46], menuEntry('', { level: 2, on: true }), { origin: [2, 2] }),
  base('cell', [72, 72], itemCell(), { origin: [2, 2] }),
  base('cell_selected', [84, 84], box(-5, -5, 78, 78, 16, 'none', edge(5, C.yolk)), { origin: [8, 8] }),
  framed('progress_track', 52, 26, 13, progress(52, 0).replace(/<rect x="2.5"[^>]*fill="#FFB938"[^>]*>/, '')),
  base('progress_fill', [42, 21], box(0, 0, 42, 21, 10.5, C.yolk) + box(10, 3, 22, 3, 1.5, '#FFF', 'opacity=".55"'), {
    border: [11, 11, 9, 9],
  }),
  base('check_on', [34, 34], checkBox(true), { origin: [2, 2] }),
  base('check_off', [34, 34], checkBox(false), { origin: [2, 2] }),
  framed('edit_box', 44, 44, 12, editBox(44, '')),
  base('lamp_red', [22, 22], redDot(), { origin: [11, 11] }),
  // The corners take up nearly all of these frames. A larger middle would be squeezed on low plates, and look blurred.
  base('plate', [32, 32], plate(32, 32), { border: 15 }),
  base('plate_solid', [32, 32], box(0, 0, 32, 32, 14, mix(C.ink, C.enamel, 0.08)), { border: 15 }),
  base('toast', [84, 54], toast('', 80), { origin: [42, 27], border: [26, 26, 26, 26] }),
  // The dial of a stove, for sliders.
  base('knob', [36, 38], dot(18, 20, 16, C.ink) + dot(18, 18, 15, C.enamel, edge()) + line('M18,8 v9', 4, C.chilli), {
    origin: [0, 0],
  }),
  base('plus', [28, 28], dot(14, 14, 11, C.yolk, edge(2)) + line('M9,14 h10 M14,9 v10', 3), {}),
  base('feature', [64, 68], dot(32, 35, 29, C.ink) + dot(32, 32, 29, C.rim, edge()) + dot(32, 32, 23, C.enamel), {}),
  base('arrow_down', [22, 18], line('M4,5 L11,13 L18,5', 4, C.enamel), {}),
  base('more_below', [56, 24], moreBelow(), { border: [26, 26, 0, 0] }),
  base('divider', [12, 2], box(0, 0, 12, 2, 1, C.crust), { border: [2, 2, 0, 0] }),
  base('scroll_bar', [6, 16], box(0, 0, 6, 16, 3, C.rim), { border: [3, 3, 4, 4] }),
  base('mask', [8, 8], box(0, 0, 8, 8, 0, '#16282B', 'opacity=".66"'), { border: 2 }),
  base('white', [8, 8], box(0, 0, 8, 8, 0, '#FFF'), { border: 2 }),
  base('lock', [52, 52], icon('lock'), { origin: [26, 26] }),
  base('head', [16, 74], box(0, 0, 16, 72, 0, C.rim) + box(0, 62, 16, 3, 0, '#7FC0B4') + box(0, 70, 16, 4, 0, C.ink), {
    border: [4, 4, 0, 0],
  }),
  base('ground', [34, 34], box(1, 1, 32, 32, 14, '#FFF'), { border: 16 }),
  base('ground_rim', [34, 34], box(1.5, 1.5, 31, 31, 14, 'none', `${edge()} opacity=".55"`), { border: 16 }),
  base('tiles', [160, 96], times(4, tile)),
  base('rays', [256, 256], times(12, ray), { origin: [128, 128] }),
  base('star_on', [64, 64], star(0, 3, 29, C.yolk, edge(5)) + line('M-7,-4 l6,-11', 4, '#FFE9B0'), {
    origin: [32, 32],
  }),
  base('star_off', [64, 64], star(0, 3, 29, '#8A7A66', edge(5)), { origin: [32, 32] }),
  base('turntable', [176, 176], turntable, { origin: [88, 88] }),
  base('tick', [26, 26], dot(0, 0, 11, C.scallion, edge(2.5)) + line('M-5,0 l4,4 l7,-8', 3, '#FFF'), {
    origin: [13, 13],
  }),
  framed('row_ready', 52, 52, 16, box(0, 0, 52, 52, 14, '#FFEBB0', edge(3, C.yolkDark))),
  framed('row_done', 52, 52, 16, section(52, 52, '#F1E8D4')),
  ...[C.yolk, C.steel, '#D9925A'].map((metal, i) =>
    framed(
      `row_place_${i + 1}`,
      52,
      52,
      16,
      box(0, 0, 52, 52, 14, mix(metal, C.enamel, 0.68), edge(2, mix(metal, C.ink, 0.2))),
    ),
  ),
  base('arrow_to', [44, 40], shape('M3,13 H22 V3 L41,20 L22,37 V27 H3Z', C.rim, edge())),
  base('head_frame', [72, 72], box(2, 2, 68, 68, 10, C.mint, edge(3, C.rim))),
  base('seal', [96, 72], seal, { origin: [48, 36] }),
  kitchenTiles,
  ...beyond(kitchenTiles, backdrop(1800, 960, BEYOND)),
];

/**
 * Must stay a function declaration. The list above calls it while the module loads, and a `const`
 * down here wouldn't be set by then.
 */
function tabFrame(on: boolean) {
  // The 60 by 42 must match the size that both tabs pass to `framed`.
  return box(0, 0, 60, 42, 12, on ? C.rim : C.dough, on ? edge() : edge(2, C.crust));
}
