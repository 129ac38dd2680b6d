// biome-ignore-all format: a drawing reads best with one shape a line

import { BATTLE_MAP_START } from '../../src/define/battle';
import { aroundField } from './beyond';
import { CELL, cells, flower, type Tiles, way } from './cells';
import { type IconName, icon } from './icons';
import { BEYOND, bricks, fade, glow } from './scenery';
import { at, box, C, dot, each, edge, FLAT, flame, flip, ink, line, shape, times } from './shapes';

/** A ground row by row from the top: "." land, "~" water, "*" open air, "^" hot oil, "#" a pot, "|" the rail of a trolley. */
export type Plan = readonly string[];

/** A chapter has its own wall, counter and tiles. */
const LOOKS = {
  stove: { wall: ['#3A7F78', '#46918A', '#529E95'], counter: ['#D3A468', '#C29257', '#E0B278', '#B98850'], tiles: ['#F4E2BC', '#EBD2A0'], hung: ['garlic', 'event', 'clover'] },
  oven: { wall: ['#6E4A5E', '#83596F', '#93677C'], counter: ['#BFA98F', '#AD967C', '#D6C4AC', '#9C8468'], tiles: ['#F6DCC4', '#EDC8A8'], hung: ['chilli', 'garlic', 'anise'] },
  vault: { wall: ['#2F4A6E', '#3C5C86', '#486B98'], counter: ['#D9B25A', '#C79F48', '#EFD083', '#A98436'], tiles: ['#FBEFC8', '#F2DDA0'], hung: ['ingot', 'coin', 'key'] },
  feast: { wall: ['#7A2A24', '#93362D', '#A44236'], counter: ['#C98A5E', '#B8794E', '#E0A878', '#9C6340'], tiles: ['#FBE9D2', '#F3D3B4'], hung: ['chilli', 'gift', 'event'] },
  tea: { wall: ['#A85F62', '#C17878', '#CE8886'], counter: ['#F0D9CF', '#E3C3B8', '#FBEFE6', '#C99C92'], tiles: ['#FBF0DC', '#F3D9CB'], hung: ['event', 'anise', 'event'] },
  greens: { wall: ['#35602F', '#43753A', '#4F8444'], counter: ['#A9B86A', '#98A85C', '#C6D286', '#7F9048'], tiles: ['#EAF0C4', '#D8E4A6'], hung: ['chilli', 'clover', 'chilli'] },
  rice: { wall: ['#6B5238', '#806446', '#8E7252'], counter: ['#DCCBA4', '#CBB88E', '#EFE3C4', '#B09A6C'], tiles: ['#FAF5E4', '#EDE3C8'], hung: ['coin', 'garlic', 'anise'] },
  ruins: { wall: ['#55634E', '#6B7A60', '#78886C'], counter: ['#B5B29A', '#A3A088', '#D0CDB4', '#8C8A72'], tiles: ['#E8E5CE', '#D8D5B8'], hung: ['clover', 'book', 'clover'] },
  sea: { wall: ['#24587F', '#2F6FA8', '#3C7DB6'], counter: ['#E6D2A0', '#D8C088', '#F5E7C0', '#BFA56C'], tiles: ['#F3F1DA', '#D9E9DF'], hung: ['sauce', 'gem', 'anise'] },
  tower: { wall: ['#3B3166', '#4B3F7E', '#584A90'], counter: ['#B79A78', '#A48764', '#D2B896', '#8C7050'], tiles: ['#F0E4EC', '#DFCFE4'], hung: ['key', 'gem', 'key'] },
  sky: { wall: ['#6DB7D6', '#8BC9E0', '#9DD3E6'], counter: ['#EAF4F6', '#D5E8EE', '#FFFFFF', '#B5D3DE'], tiles: ['#F2F6D6', '#E0EDBC'], hung: ['event', 'clover', 'gem'] },
  frost: { wall: ['#5C8CAE', '#76A6C4', '#8AB6D0'], counter: ['#BCD3DE', '#A9C4D2', '#F2F9FB', '#8FB0C2'], tiles: ['#E9F3F4', '#D3E5EA'], hung: ['clover', 'gem', 'garlic'] },
} as const satisfies Record<string, { wall: readonly string[]; counter: readonly string[]; tiles: Tiles; hung: readonly IconName[] }>;
export type Look = keyof typeof LOOKS;

const hang = (x: number, drop: number, name: IconName) => line(`M${x},0 v${drop}`, 3) + at(x, drop + 18, icon(name, 1.05));

/** Water and air fill their row from wall to wall, between two curbs. */
const BANDS: Record<string, readonly [fill: string, shade: string] | undefined> = { '~': ['#3E9AA3', '#2A7480'], '*': ['#9CC6DA', '#6F9DB8'] };

function cell(sign: string, x: number, y: number, i: number, j: number, tiles?: Tiles) {
  const odd = (i + j) % 2;
  const other = { '~': cells.water, '*': cells.air, '^': cells.magma, '|': cells.rail }[sign];
  if (other) return other(x, y, odd);
  return cells.land(x, y, odd, tiles) + (sign === '#' ? cells.pot(x, y) : (i * 5 + j * 3) % 11 === 4 ? flower(x + 35, y + 35) : '');
}

/**
 * Draws all cells from the upper left corner on. Water and air reach `before` further left and `after` further right.
 */
function grid(plan: Plan, left: number, top: number, [before, after]: readonly [number, number], tiles?: Tiles) {
  const perRow = (draw: (y: number, signs: string, i: number) => string) => each(plan, (signs, i) => draw(top + i * CELL, signs, i));
  const strip = (y: number, height: number, colour: string) => box(left - before, y, plan[0]!.length * CELL + before + after, height, 3, colour);
  const banded = (draw: (y: number, colours: readonly [string, string]) => string) => perRow((y, [sign]) => (BANDS[sign!] ? draw(y, BANDS[sign!]!) : ''));
  return banded((y, [fill]) => strip(y - 1, 72, fill)) + perRow((y, signs, i) => each([...signs], (sign, j) => cell(sign, left + j * CELL, y, i, j, tiles)))
    + banded((y, [, shade]) => strip(y + 3, 7, shade) + strip(y - 7, 12, '#E7DCC5') + strip(y + 66, 8, '#E7DCC5'));
}

/** Where the wall's decoration hangs: between the fire counter and the title, or a match's players and its score. */
const HUNG_FROM = { stage: 560, match: 446 };

/**
 * The field around a grid, 1800 x 720. Its colours are warm on the food's side and cold on the mice's. With `hasWay`,
 * the cooks have a way of their own along the stoves.
 */
export const battleMap = (rows: Plan, look: Look, hasWay = false, hungFrom = HUNG_FROM.stage) => {
  const { wall: [mortar, ...tones], counter: [wood, grain, lip, frame], tiles, hung } = LOOKS[look];
  const columns = rows[0]!.length;
  const { x, y } = BATTLE_MAP_START[`${rows.length}-${columns}`]!;
  const [right, height] = [900 + x + columns * CELL, rows.length * CELL];
  const [left, top] = [900 + x, 360 - y - height];
  const wallEdge = left - 26;

  const wall = box(0, 0, 1800, 130, 0, mortar) + bricks(0, -4, 1800, 130, [56, 44], tones)
    + hang(hungFrom, 22, hung[0]) + hang(hungFrom + 52, 30, hung[1]) + hang(hungFrom + 104, 20, hung[2])
    + box(0, 92, 1800, 14, 0, '#A8693B') + box(0, 92, 1800, 4, 0, '#C98A52') + box(0, 106, 1800, 14, 0, C.ink, 'opacity=".25"');
  const counter = box(0, 112, 1800, 540, 0, wood)
    + times(9, (i: number) => line(`M0,${150 + i * 58} q450,${i % 2 ? 14 : -12} 900,0 t900,0`, 2.5, grain))
    + box(0, 640, 1800, 80, 0, '#8E5330') + box(0, 640, 1800, 18, 0, lip) + box(0, 655, 1800, 5, 0, C.ink, 'opacity=".35"')
    + times(12, (i: number) => box(i * 160 + 10, 672, 140, 60, 8, '#A06238'));

  const board = box(left - 8, top - 8, columns * CELL + 16, height + 16, 14, frame);

  // the stove wall with a fire door for every row; the skirting board with mouse holes
  const stove = box(0, 104, wallEdge, 548, 0, '#AE4F3A') + bricks(0, 106, wallEdge, 544, [62, 34], ['#BC5942', '#C9674A'])
    + box(wallEdge - 4, 100, 16, 552, 5, '#E7DCC5') + box(wallEdge + 6, 100, 6, 552, 3, '#C4B292')
    + box(wallEdge + 12, 104, 8, 548, 0, C.ink, 'opacity=".2"');
  const doors = each(rows.map((_, i) => top + i * CELL), (y: number) => ink(box(left - 84, y + 4, 50, 62, 9, '#7F3A2E')
    + shape(`M${left - 77},${y + 60} v-28 q0,-19 18,-19 q18,0 18,19 v28z`, '#3A1B1A')
    + shape(`M${left - 75},${y + 58} v-18 q16,-16 32,0 v18z`, '#E8641F', FLAT) + flame(left - 59, y + 45, 0.95), 2.4));
  const skirting = box(right + 168, 104, 600, 548, 0, '#6B4A4F')
    + times(8, (i: number) => box(right + 170, 106 + i * 69, 600, 64, 6, i % 2 ? '#76535A' : '#7E5A60'))
    + box(right + 160, 104, 14, 548, 5, '#533A41')
    + each([0, 2, rows.length - 1], (i: number) => ink(shape(`M${right + 160},${top + i * CELL + 70} v-34 q4,-30 34,-30 q30,0 34,30 v34z`, '#2A1A22'))
      + dot(right + 188, top + i * CELL + 42, 4, C.yolk) + dot(right + 202, top + i * CELL + 42, 4, C.yolk));

  const cooksWay = hasWay ? each(rows, (signs, i) => way(left, top + i * CELL, i % 2, !BANDS[signs[0]!])) : '';

  return wall + counter + board + grid(rows, left, top, [20, 200], tiles) + cooksWay + stove + skirting + glow('warm', '#FFB23E', left - 40, 380, 420, 380, 0.3)
    + fade('cool', [right - 260, 0, 700, 720], [[0, '#2B2A5E', 0], [1, '#2B2A5E', 0.5]]) + doors;
};

const rightOf = (rows: Plan) => 900 + BATTLE_MAP_START[`${rows.length}-${rows[0]!.length}`]!.x + rows[0]!.length * CELL;
const middleOf = (rows: Plan) => rightOf(rows) - (rows[0]!.length * CELL) / 2;

/** The left half of a match's ground, and its mirror image on the right, also above and below the field. */
const mirrored = (ground: string, middle: number) => {
  const side = `<g clip-path="url(#side)">${ground}</g>`;
  // The grid lies a little off the middle, so the mirrored side alone would not reach the right edge.
  return `<clipPath id="side">${box(0, -BEYOND, middle, 720 + 2 * BEYOND, 0, C.ink)}</clipPath>` + side + at(1800, 0, flip(side))
    + at(2 * middle, 0, flip(side));
};

/** What windows show above and below a field, if they are higher than the design. */
export const beyondField = (rows: Plan, look: Look, hasSides = false) => {
  const around = aroundField(LOOKS[look].wall, rightOf(rows), hasSides ? HUNG_FROM.match : HUNG_FROM.stage);
  return hasSides ? mirrored(around, middleOf(rows)) : around;
};

/** The field of a match: two halves that mirror each other, each with a stove. A strip of cloth is under the towers. */
export function arena(rows: Plan, look: Look) {
  const { y } = BATTLE_MAP_START[`${rows.length}-${rows[0]!.length}`]!;
  const middle = middleOf(rows);
  const [top, bottom] = [360 - y - rows.length * CELL - 8, 360 - y + 8];
  const cloth = (from: number, to: number) => box(middle - 44, from, 88, to - from, 0, '#B8402F')
    + each([-36, 32], (dx: number) => box(middle + dx, from, 4, to - from, 0, C.yolk))
    + times(Math.floor((to - from) / 40), (i: number) => shape(`M${middle},${from + 12 + i * 40} l10,11 l-10,11 l-10,-11z`, '#E7DCC5'));
  return mirrored(battleMap(rows, look, false, HUNG_FROM.match), middle) + cloth(120, top) + cloth(bottom, 655);
}

/** Darkens a field for battles at night. */
export const atNight = (map: string) => map + box(0, -240, 1800, 1200, 0, '#14243C', 'opacity=".45"');

/** The small field of card demonstrations, 620 x 300 around (0, 0): a serving tray with 4 x 7 cells. */
export const practiceTray = (plan: Plan) => box(-309, -149, 618, 298, 26, C.rim, edge(4)) + box(-300, -140, 600, 280, 18, '#D3A468')
  + grid(plan, -285, -140, [15, 95])
  + each([-70, 70], (y: number) => ink(shape(`M300,${y + 32} h-58 v-30 q4,-32 32,-32 q26,0 26,30z`, '#2A1A22')) + dot(266, y + 6, 4, C.yolk) + dot(282, y + 6, 4, C.yolk));
