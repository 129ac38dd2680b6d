// biome-ignore-all format: a drawing reads best with one shape a line

import { type IconName, icon } from './icons';
import { bricks, fade, glow, ink } from './scenery';
import { at, box, C, dot, each, edge, FLAT, flame, line, shape, times } from './shapes';

export const CELL = 70;
/** One grid cell by its top left corner; neighbours alternate by `odd`. */
export const cells = {
  land: (x: number, y: number, odd: number) => box(x + 1, y + 1, 68, 68, 8, odd ? '#EBD2A0' : '#F4E2BC')
    + box(x + 4, y + 4, 62, 4, 2, '#FFF', 'opacity=".35"'),
  water: (x: number, y: number, odd: number) => line(`M${x + 12},${y + (odd ? 22 : 46)} q8,-6 16,0 t16,0`, 2.5, '#9AD3D6')
    + (odd ? line(`M${x + 38},${y + 52} q6,-5 12,0`, 2.5, '#9AD3D6') : ''),
  // boiling chilli oil
  magma: (x: number, y: number, odd: number) => box(x + 1, y + 1, 68, 68, 10, '#7A2A1E') + box(x + 5, y + 5, 60, 60, 8, '#D9481F')
    + shape(`M${x + 8},${y + 30} q14,-14 26,-2 t28,-4 v30 q-14,8 -27,0 t-27,2z`, '#F58A2B')
    + dot(x + (odd ? 22 : 46), y + 22, 5, '#FFC65A') + dot(x + (odd ? 44 : 20), y + 46, 7, '#FFC65A')
    + dot(x + (odd ? 42 : 18), y + 44, 2.4, '#FFF'),
};
const flower = (x: number, y: number) => `<g opacity=".32">${dot(x, y - 9, 6.5, C.rim) + dot(x + 9, y, 6.5, C.rim) + dot(x, y + 9, 6.5, C.rim)
  + dot(x - 9, y, 6.5, C.rim) + dot(x, y, 4, C.chilli)}</g>`;

const hang = (x: number, drop: number, name: IconName) => line(`M${x},0 v${drop}`, 3) + at(x, drop + 18, icon(name, 1.05));

export type CellKind = keyof typeof cells;

/** Lower left corner of the grid from the middle of the picture, y upwards, by "rows-columns": the battle's own table. */
const GRID_STARTS: Record<string, readonly [number, number]> = {
  '5-10': [-258, -218], '6-10': [-258, -256], '7-10': [-258, -256], '6-11': [-258, -256],
  '3-13': [-458, -100], '4-13': [-458, -100], '5-13': [-458, -168],
};
/** Field of 1800 x 720 around a grid; `rows` lists the kind of each row from the top. Warm on the food's side, cold on the mice's. */
export const battleMap = (rows: readonly CellKind[], columns = 10) => {
  const [x, y] = GRID_STARTS[`${rows.length}-${columns}`]!;
  const [right, height] = [900 + x + columns * CELL, rows.length * CELL];
  const [left, top, reach] = [900 + x, 360 - y - height, columns * CELL + 220]; // water reaches from wall to wall
  const wallEdge = left - 26;
  const perRow = (draw: (y: number, kind: CellKind, i: number) => string) => rows.map((kind, i: number) => draw(top + i * CELL, kind, i)).join('');

  const wall = box(0, 0, 1800, 130, 0, '#3A7F78') + bricks(0, -4, 1800, 130, [56, 44], ['#46918A', '#529E95'])
    + hang(400, 26, 'anise') + hang(560, 22, 'garlic') + hang(612, 30, 'event') + hang(664, 20, 'clover')
    + hang(1480, 38, 'garlic')
    + box(0, 92, 1800, 14, 0, '#A8693B') + box(0, 92, 1800, 4, 0, '#C98A52') + box(0, 106, 1800, 14, 0, C.ink, 'opacity=".25"');
  const counter = box(0, 112, 1800, 540, 0, '#D3A468')
    + times(9, (i: number) => line(`M0,${150 + i * 58} q450,${i % 2 ? 14 : -12} 900,0 t900,0`, 2.5, '#C29257'))
    + box(0, 640, 1800, 80, 0, '#8E5330') + box(0, 640, 1800, 18, 0, '#E0B278') + box(0, 655, 1800, 5, 0, C.ink, 'opacity=".35"')
    + times(12, (i: number) => box(i * 160 + 10, 672, 140, 60, 8, '#A06238'));

  const board = box(left - 8, top - 8, columns * CELL + 16, height + 16, 14, '#B98850');
  const channel = perRow((y: number, kind) => (kind === 'water' ? box(left - 20, y - 1, reach, 72, 0, '#3E9AA3') : ''));
  const grid = perRow((y: number, kind, i: number) => times(columns, (j: number) => cells[kind](left + j * CELL, y, (i + j) % 2)
    + (kind === 'land' && (i * 5 + j * 3) % 11 === 4 ? flower(left + j * CELL + 35, y + 35) : '')));
  const curbAbove = (y: number) => box(left - 20, y - 7, reach, 12, 3, '#E7DCC5') + box(left - 20, y + 5, reach, 5, 0, '#2A7480');
  const curbBelow = (y: number) => box(left - 20, y + 66, reach, 10, 3, '#E7DCC5');
  const curbs = perRow((y: number, kind, i: number) => (kind !== 'water' ? ''
    : (rows[i - 1] === 'water' ? '' : curbAbove(y)) + (rows[i + 1] === 'water' ? '' : curbBelow(y))));

  // the stove wall with a fire door for every row; the skirting board with mouse holes
  const stove = box(0, 104, wallEdge, 548, 0, '#AE4F3A') + bricks(0, 106, wallEdge, 544, [62, 34], ['#BC5942', '#C9674A'])
    + box(wallEdge - 4, 100, 16, 552, 5, '#E7DCC5') + box(wallEdge + 6, 100, 6, 552, 3, '#C4B292')
    + box(wallEdge + 12, 104, 8, 548, 0, C.ink, 'opacity=".2"');
  const doors = perRow((y: number) => ink(box(left - 84, y + 4, 50, 62, 9, '#7F3A2E')
    + shape(`M${left - 77},${y + 60} v-28 q0,-19 18,-19 q18,0 18,19 v28z`, '#3A1B1A')
    + shape(`M${left - 75},${y + 58} v-18 q16,-16 32,0 v18z`, '#E8641F', FLAT) + flame(left - 59, y + 45, 0.95), 2.4));
  const skirting = box(right + 168, 104, 600, 548, 0, '#6B4A4F')
    + times(8, (i: number) => box(right + 170, 106 + i * 69, 600, 64, 6, i % 2 ? '#76535A' : '#7E5A60'))
    + box(right + 160, 104, 14, 548, 5, '#533A41')
    + each([0, 2, rows.length - 1], (i: number) => ink(shape(`M${right + 160},${top + i * CELL + 70} v-34 q4,-30 34,-30 q30,0 34,30 v34z`, '#2A1A22'))
      + dot(right + 188, top + i * CELL + 42, 4, C.yolk) + dot(right + 202, top + i * CELL + 42, 4, C.yolk));

  return wall + counter + board + channel + grid + curbs + stove + skirting + glow('warm', '#FFB23E', left - 40, 380, 420, 380, 0.3)
    + fade('cool', [right - 260, 0, 700, 720], [[0, '#2B2A5E', 0], [1, '#2B2A5E', 0.5]]) + doors;
};

/** A light over the whole field goes out; the lanterns stay with the figures. */
export const atNight = (map: string) => map + box(0, 0, 1800, 720, 0, '#14243C', 'opacity=".45"');

/** The small field of card demonstrations, 620 x 300 around (0, 0): a serving tray with 4 x 7 cells. */
export const practiceTray = () => box(-309, -149, 618, 298, 26, C.rim, edge(4)) + box(-300, -140, 600, 280, 18, '#D3A468')
  + times(4, (i: number) => times(7, (j: number) => cells.land(-285 + j * CELL, -140 + i * CELL, (i + j) % 2)))
  + each([-70, 70], (y: number) => ink(shape(`M300,${y + 32} h-58 v-30 q4,-32 32,-32 q26,0 26,30z`, '#2A1A22')) + dot(266, y + 6, 4, C.yolk) + dot(282, y + 6, 4, C.yolk));
