/** Kinds of tasks, and the badges of achievements. */
import { TASK_TYPE } from '../../src/define';
import { food } from '../art/figures';
import { confetti, glint, large, RIM } from '../art/focal';
import { type IconName, icon } from '../art/icons';
import { at, box, C, dot, each, edge, GRADES, line, oval, shape, star, times } from '../art/shapes';
import { mark, numbered, series, shield, upTo } from './marks';
import type { PictureSource } from './picture';

/**
 * Supplies the pictures for task kinds and achievements, along with two larger scenes, the order
 * line and the serving plate. Badges and level shields both run over ACHIEVE_LEVELS and take their
 * colour from GRADES[level + 1] and their stars from one helper, so a level looks alike in both.
 * Changing that helper or the offset changes both sets.
 */
const TASKS: Partial<Record<TASK_TYPE, IconName>> = {
  [TASK_TYPE.DEVELOP]: 'book',
  [TASK_TYPE.WEEKLY]: 'event',
  [TASK_TYPE.ACTIVE]: 'fire',
  [TASK_TYPE.GUILD_WEEKLY_TASK]: 'guild',
  [TASK_TYPE.FUSION_DAILY]: 'timer',
  [TASK_TYPE.FUSION_ACTIVITY]: 'rise',
  [TASK_TYPE.HIDDEN]: 'key',
};

/** The client knows the kinds of achievements by these names. */
const BADGES: Record<string, IconName> = {
  chengzhang: 'book',
  juese: 'friend',
  jingji: 'stage',
  gonghui: 'guild',
  zonghe: 'rank',
};
/**
 * The highest level decides how far GRADES is read: level 3 needs index 4.
 */
const ACHIEVE_LEVELS = 3;
/**
 * Centres the row on x 0 for any count. With r 6.5 the step is 13.65, so three stars stand at
 * -13.65, 0 and 13.65, and two at -6.825 and 6.825.
 */
const stars = (level: number, y: number, r: number, fill: string) =>
  times(level, (i) => star((i - (level - 1) / 2) * r * 2.1, y, r, fill, edge(1.6)));
/**
 * The ribbon comes first so that the disc covers its lower end. The disc is centred on y 12 with
 * radius 28, so stars at y 40 sit right on its lower rim.
 */
const badge = (name: IconName, level: number) =>
  shape('M-22,-34 H22 L12,4 H-12Z', C.rim, edge()) +
  dot(0, 12, 28, GRADES[level + 1]!, edge(4)) +
  dot(0, 12, 20, C.enamel, edge(2.5)) +
  at(0, 12, icon(name, 0.6)) +
  stars(level, 40, 6.5, C.yolk);
/**
 * Kind and level are joined without a separator, as in chengzhang1, and the result is part of the
 * path by which the picture is found.
 */
const badges = Object.entries(BADGES).flatMap(([kind, name]) =>
  upTo(ACHIEVE_LEVELS).map((level) =>
    mark(`image/form/achieve/badge/${kind}${level}`, [124, 170], large(badge(name, level), 1.7)),
  ),
);

// biome-ignore format: one part a line
const slip = (x: number, turn: number, isDone: boolean) => at(x, 16, `<g transform="rotate(${turn})">${
  shape('M-28,4 H28 V86 l-7,-6 l-7,6 l-7,-6 l-7,6 l-7,-6 l-7,6 l-7,-6 l-7,6Z', C.enamel, edge())
  + line('M-17,26 H17 M-17,38 H9 M-17,50 H14', 3, C.crust)
  + (isDone ? line('M-8,60 l8,9 l17,-20', 6, C.scallion) : '')
  + box(-6, -9, 12, 22, 4, C.chilli, edge(2.5))}</g>`);

/** The kitchen's orders on their line. */
const orders =
  line('M6,12 Q130,22 262,12', 7) +
  line('M6,12 Q130,22 262,12', 3, C.wood) +
  each([6, 262], (x) => dot(x + (x < 9 ? 2 : 0), 12, 6, C.steel, edge(2.5))) +
  slip(56, 5, true) +
  slip(132, -3, true) +
  slip(208, 4, false) +
  at(302, 120, large(food('xiaolong', RIM), 1.25)) +
  glint(272, 40, 7);

/** The serving plate on which a badge lies, between two who cheer. */
const platter =
  confetti([
    [22, 30],
    [258, 24],
    [14, 120],
    [268, 110],
    [46, 6],
  ]) +
  dot(140, 104, 100, C.enamel, edge(4)) +
  dot(140, 104, 86, 'none', edge(7, C.rim)) +
  dot(140, 104, 70, C.dough, edge(2, C.crust)) +
  oval(140, 262, 128, 10, C.ink, 'opacity=".25"') +
  box(96, 214, 88, 46, 8, C.wood, edge()) +
  box(80, 198, 120, 20, 8, C.chilli, edge()) +
  star(140, 239, 13, C.yolk) +
  at(48, 262, food('bun', RIM)) +
  at(232, 262, food('egg', RIM)) +
  glint(226, 44) +
  glint(44, 160, 7);

/**
 * The two scenes are measured from their top left corner, while badges and shields are drawn
 * around (0, 0). Task types missing from TASKS get no picture here; the cast only satisfies the
 * type that `series` takes.
 */
export const taskPictures: PictureSource[] = [
  { path: 'image/form/task/orders', size: [360, 124], svg: orders },
  { path: 'image/form/achieve/platter', size: [280, 276], svg: platter },
  ...series('task/task_type_', TASKS as Record<string, IconName>, [50, 50], (name) => icon(name)),
  ...badges,
  ...series(
    'achieve/achieveLevel',
    numbered(upTo(ACHIEVE_LEVELS)),
    [48, 60],
    (level) => shield(GRADES[level + 1]!) + stars(level, -10, 6, C.enamel),
  ),
];
