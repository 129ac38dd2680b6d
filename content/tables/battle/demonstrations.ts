/** Small battles that show a food or a mouse at work. Each begins again when its last mouse is beaten. */
import {
  BOSSES,
  FIGHTER_IDS,
  type FighterName,
  FOOD_IDS,
  type FoodName,
  type HigherForm,
  type MouseName,
  THINGS,
} from '../../cast';
import type { GroundName } from './grounds';
import type { Course, Fixture } from './waves';

const LANE = 1;
const ROWS = [0, 1, 2, 3];

const put = (name: FighterName, column: number, level = 0, row = LANE): Fixture => [
  FIGHTER_IDS[name],
  row,
  column,
  level,
];
const on = (ground: GroundName, ...fixtures: Fixture[]): Course => ({ ground, fixtures });
const show = (...fixtures: Fixture[]) => on('tray', ...fixtures);

const scout = put('scout', 5);
const scouts = (...rows: number[]) => rows.map((row) => put('scout', 5, 0, row));
const guard = put('xiaolong', 0);
const sleeper = [put('tangyuan', 1, 5), put('lemon', 1), ...scouts(0, 1, 2)];
const hole = (row: number, column: number): Fixture => [THINGS.hole.modelID, row, column];
const ferried = (plate: FoodName, mouse: MouseName) => [
  put(plate, 1),
  put('xiaolong', 1),
  put(plate, 2),
  put(mouse, 6),
];

/** Demonstrations of figures that need more on the field than the usual one has, such as other mice or a plate. */
const SPECIAL: Partial<Record<FighterName, Course>> = {
  stove: show(guard, put('stove', 1), scout),
  pepper: show(guard, put('pepper', 2), put('sock', 6)),
  teapot: show(guard, put('teapot', 1), scout),
  tofu: show(guard, put('tofu', 2), scout),
  mooncake: show(guard, put('mooncake', 3), scout),
  steamer: show(put('xiaolong', 3), put('steamer', 3), put('thimble', 4)),
  hotpot: show(guard, put('hotpot', 2), put('thimble', 5)),
  chestnut: show(put('chestnut', 4), ...scouts(0, 1, 2)),
  flourBag: show(put('flourBag', 3), scout),
  noodle: show(put('noodle', 1), put('scout', 3), put('spring', 5), put('scout', 6)),
  bun: show(put('bun', 1), ...scouts(0, 1, 2)),
  anise: show(put('anise', 2, 6), scout, put('scout', 4, 0, 2), put('xiaolong', 0, 0, 2)),
  shrimp: show(put('shrimp', 1, 4), ...scouts(0, 3)),
  tangyuan: show(...sleeper),
  lemon: show(...sleeper),
  ricecake: show(guard, hole(2, 3), put('ricecake', 3, 0, 2), scout),
  saucer: on('pond', ...ferried('saucer', 'cork')),
  wonton: on('gap', ...ferried('wonton', 'glider')),

  cork: on('pond', ...ferried('saucer', 'cork')),
  glider: on('gap', ...ferried('wonton', 'glider')),
  yarn: show(put('xiaolong', 0, 6), put('stove', 4), put('yarn', 6)),
  spring: show(guard, put('mooncake', 4), put('spring', 6)),
  cracker: show(
    guard,
    put('stove', 3, 0, 0),
    put('stove', 3),
    put('stove', 3, 0, 2),
    put('cracker', 5),
    put('scout', 6),
  ),
  ladder: show(put('xiaolong', 0, 3), put('mooncake', 4), put('ladder', 5), put('scout', 6)),
  racer: show(put('xiaolong', 0, 2), put('stove', 4), put('racer', 6)),
  sock: show(guard, put('mooncake', 4), put('sock', 6)),
  digger: show(...ROWS.map((row) => put('xiaolong', 0, 2, row)), put('digger', 6)),
};

/** Bosses change lanes and call for help, so all lanes are well guarded. */
const siege = (boss: MouseName) =>
  show(
    ...ROWS.flatMap((row) => [put('egg', 0, 9, row), put('egg', 1, 9, row), put('mooncake', 2, 9, row)]),
    put(boss, 5),
  );

export function demonstrationOf(name: FighterName): Course {
  const boss = BOSSES.find((boss) => boss === name);
  if (boss) return siege(boss);
  const usual = name in FOOD_IDS ? [put(name, 1), scout] : [guard, put('mooncake', 2), put(name, 6)];
  return SPECIAL[name] ?? show(...usual);
}

/** Shows a higher form in the place of its base food. */
export function higherFormAtWork({ base, modelID }: HigherForm): Course {
  const { fixtures = [], ...course } = demonstrationOf(base);
  return { ...course, fixtures: fixtures.map(([id, ...at]) => [id === FOOD_IDS[base] ? modelID : id, ...at]) };
}

/** A field with a single mouse, for the equipment that the player wears. */
export const equipmentAtWork = show(put('scout', 6));
