/** What battles are fought on. One plan gives both the cells of the battle and the picture under "image/map/". */
import type { MapGridInfo } from '../../../src/config/records/chapter';
import { MAP_GRID_STATUS } from '../../../src/define';
import type { Look, Plan } from '../../art/battleMap';
import { CELL_ART } from '../../cast';
import { seconds } from './models';

/*
 * What stands on the field after a won stage is still there in the next one of its chapter. So all grounds of a chapter
 * are the lowest rows of one plan: a stage may open a new lane, but no cell ever changes under a card.
 */
const STOVE_CITY: Plan = [
  '...#.#..#.',
  '~~~~~~~~~~',
  '..........',
  '..........',
  '..........',
  '..........',
  '..........',
];
const OVEN_HEIGHTS: Plan = [
  '**********',
  '..^^^^^...',
  '........#.',
  '.....|....',
  '.....|....',
  '.....|....',
  '........#.',
];
// biome-ignore format: one plan a line
const [TEA_TABLE, BASKET, GRANARY]: [Plan, Plan, Plan] = [
  ['......#...', '..........', '..........', '~~~~~~~~~~', '..........', '........#.'],
  ['..........', '.......#..', '..........', '......#...', '..........', '.......#..'],
  ['.....#....', '........#.', '..........', '..........', '..........', '........#.'],
];
const tray = (lane: string): Plan => ['.......', '.......', lane, '.......'];

export interface Ground {
  mapModelID: string;
  mapModelName: string;
  plan: Plan;
  look: Look | 'tray';
  isNight?: boolean;
  /** The ground of a match: two players face each other. */
  hasSides?: boolean;
  /** Cards can stand in the first column too. On other grounds only the cooks walk there. */
  isOpen?: boolean;
}

const ground = (id: number, mapModelName: string, plan: Plan, look: Ground['look'], isNight = false): Ground => ({
  mapModelID: `0x${(0x70000000 + id).toString(16)}`,
  mapModelName,
  plan,
  look,
  isNight,
});

export const GROUNDS = {
  porch: ground(1, '灶台前沿', STOVE_CITY.slice(-5), 'stove'),
  sink: ground(2, '洗碗池', STOVE_CITY.slice(-6), 'stove'),
  pantry: ground(3, '储藏室之夜', STOVE_CITY, 'stove', true),
  arena: { ...ground(4, '长桌擂台', Array(3).fill('.'.repeat(13)), 'stove'), hasSides: true, isOpen: true },
  tray: ground(5, '练习托盘', tray('.......'), 'tray'),
  pond: ground(6, '练习水盘', tray('~~~~~~~'), 'tray'),
  gap: ground(7, '练习空盘', tray('*******'), 'tray'),
  counter: ground(8, '大案板', STOVE_CITY, 'stove'),
  vault: ground(0x141, '钱柜', Array(5).fill('.'.repeat(10)), 'vault'),
  feast: { ...ground(0x142, '流水席', Array(5).fill('.'.repeat(10)), 'feast'), isOpen: true },
  banquet: ground(0x143, '喜宴', Array(5).fill('.'.repeat(10)), 'feast'),
  hatch: ground(9, '传菜口', OVEN_HEIGHTS.slice(-5), 'oven'),
  fryer: ground(10, '油锅边', OVEN_HEIGHTS.slice(-6), 'oven'),
  ledge: ground(11, '吊柜顶', OVEN_HEIGHTS, 'oven'),
  freezer: ground(12, '冰柜', OVEN_HEIGHTS.slice(-5), 'frost'),
  teaTable: ground(0x51, '茶席', TEA_TABLE.slice(-5), 'tea'),
  teaParty: ground(0x52, '长茶席', TEA_TABLE, 'tea'),
  basket: ground(0x53, '菜篮口', BASKET.slice(-5), 'greens'),
  thicket: ground(0x54, '瓜棚', BASKET, 'greens'),
  granary: ground(0x55, '米山脚', GRANARY.slice(-5), 'rice'),
  ruins: ground(0x61, '食神遗迹', BASKET.slice(-5), 'ruins'),
  shore: ground(0x62, '汤海岸', TEA_TABLE.slice(-5), 'sea'),
  landing: { ...ground(0x63, '魔塔楼层', GRANARY.slice(-5), 'tower'), isOpen: true },
  island: { ...ground(0x64, '浮空岛', STOVE_CITY.slice(-5), 'sky'), isOpen: true },
  summit: ground(0x56, '米山顶', GRANARY, 'rice'),
};

export type GroundName = keyof typeof GROUNDS;

const { LAND, WATER, AIR, MAGMA, OBSTACLE, MOVE } = MAP_GRID_STATUS;
const STATUSES: Record<string, MAP_GRID_STATUS | undefined> = { '~': WATER, '*': AIR, '^': MAGMA, '#': OBSTACLE };

/** Rows count from the bottom. */
const signAt = (plan: Plan, row: number, column: number) => plan[plan.length - 1 - row]?.[column] ?? '';

/** A cell of a plan, with a model on it or without. */
export const cellOf = (plan: Plan, row: number, column: number, modelID = '', level = 0): MapGridInfo => ({
  row,
  column,
  mapGridType: STATUSES[signAt(plan, row, column)] ?? LAND,
  mapObstacleAi: 0,
  modelLevel: { modelID, level },
});

/** The trolley of a rail. It starts at the lower end. */
function trolley(plan: Plan, row: number, column: number): MapGridInfo {
  let endRow = row;
  while (signAt(plan, endRow + 1, column) === '|') endRow++;
  const way = {
    startRow: row,
    startColumn: column,
    endRow,
    endColumn: column,
    intervalTime: seconds(4),
    speedValue: 2,
  };
  const art = { modelID: CELL_ART.trolley.modelID, gridIcon: 'trolley', offsetX: 0, offsetY: 0 };
  return { ...cellOf(plan, row, column), mapGridType: MOVE, moveGridInfo: { ...way, ...art } };
}

/** All cells that are more than plain land. */
export const cellsOf = (plan: Plan): MapGridInfo[] =>
  plan.toReversed().flatMap((signs, row) =>
    [...signs].flatMap((sign, column) => {
      if (sign === '|' && signAt(plan, row - 1, column) !== '|') return trolley(plan, row, column);
      return STATUSES[sign] ? cellOf(plan, row, column) : [];
    }),
  );
