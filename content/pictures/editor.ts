/** The flat frames of the developers' screens, under "image/form/editor/". */
import { DIST_MAP_GRID_ID_TYPE } from '../../src/define/client';
import { cells } from '../art/cells';
import { box, C, edge, line, shape, times } from '../art/shapes';
import type { PictureSource } from './picture';

/**
 * Draws the plain controls of the map editing screens: stretchable frames, the timeline's parts
 * and the palette's ground tiles. Frames share one square size and a border of 12, which leaves 8
 * of the 32 units between the borders. Unlike drawings made about a middle, these start at the top
 * left corner, so their coordinates run from 0 to the picture's size.
 */
const SIDE = 32;

/** A frame whose outline lies inside its size, so that controls stand exactly as far apart as they are placed. */
const frame = (name: string, face: string, border: string, { radius = 8, width = 2 } = {}): PictureSource => ({
  path: `image/form/editor/${name}`,
  size: [SIDE, SIDE],
  border: 12,
  svg: box(width / 2, width / 2, SIDE - width, SIDE - width, radius, face, edge(width, border)),
});

/**
 * The point ends at 13, 21, halfway across the picture of 26, so the pin marks its own middle.
 */
const pin = (fill: string) => shape('M6,5 h14 v9 l-7,7 l-7,-7z', fill, edge(2));
/**
 * The first tick stands at 28 and the fiftieth at 1008, inside the ruler's 1020. The remainder 4
 * picks the fifth, tenth and so on, so the first long tick is at 108.
 */
const tick = (i: number) => line(`M${8 + 20 * (i + 1)},1 v${i % 5 === 4 ? 5 : 2}`, 1.5, C.mint);
const dashed = `${edge(1.5, C.crust)} stroke-dasharray="6 5"`;

/** The pictures of the screen that edits a map's waves. */
const timeline: PictureSource[] = [
  { path: 'image/form/editor/ruler', size: [1020, 24], svg: box(0, 0, 1020, 24, 6, C.night) + times(50, tick) },
  { path: 'image/form/editor/pin', size: [26, 26], svg: pin(C.rim) },
  { path: 'image/form/editor/pin_on', size: [26, 26], svg: box(1, 1, 24, 24, 6, C.yolk, edge(2)) + pin(C.enamel) },
  { path: 'image/form/editor/pointer', size: [28, 20], svg: shape('M14,2 l12,16 h-24z', C.yolk, edge(2)) },
  { path: 'image/form/editor/slot', size: [118, 72], svg: box(1, 1, 116, 70, 8, 'none', dashed) },
];

/**
 * A margin of 1 on each side fills out the palette picture's 70 units.
 */
const tile = (fill: string) => box(1, 1, 68, 68, 8, fill);
/**
 * Shared by the plain land tile and the one with a pot, so both show the same ground.
 */
const land = cells.land(0, 0, 0);

/** The palette's plain kinds of ground, in the order of their types. */
const grounds = [
  land,
  tile('#3E9AA3') + cells.water(0, 0, 1),
  tile(C.steel),
  tile('#8DBFD6') + cells.air(0, 0, 1),
  land + cells.pot(0, 0),
  cells.magma(0, 0, 0),
].map(
  (svg, type): PictureSource => ({
    path: `image/form/editor/ground_${DIST_MAP_GRID_ID_TYPE[type]}`,
    size: [70, 70],
    svg,
  }),
);

/**
 * Where face and border have the same colour, as in the bar and the strip, the outline melts into
 * the face. The thinner row outline of 1.5 starts at 0.75 and still ends exactly at the picture's
 * edge.
 */
export const editorPictures: PictureSource[] = [
  frame('dock', C.enamel, C.ink, { radius: 0 }),
  frame('bar', C.rimDark, C.rimDark, { radius: 0 }),
  frame('strip', C.dough, C.dough, { radius: 0 }),
  frame('tool_plain', C.rim, C.rimDark),
  frame('tool_quiet', C.enamel, C.muted),
  frame('tool_danger', C.enamel, C.chilli),
  frame('box', '#FFFFFF', '#B98F5E'),
  frame('row', C.dough, C.crust, { width: 1.5 }),
  frame('row_on', C.yolk, C.ink),
  { path: 'image/form/editor/in_use', size: [10, 10], svg: box(0, 0, 10, 10, 5, C.rim) },
  frame('entry', C.dough, C.ink),
  ...timeline,
  ...grounds,
  { path: 'image/form/editor/arrow', size: [16, 12], svg: line('M3,3 L8,9 L13,3', 2.5, C.muted) },
  { path: 'image/form/editor/cross', size: [20, 20], svg: line('M4,4 L16,16 M16,4 L4,16', 3, C.enamel) },
];
