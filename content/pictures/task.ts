/** Kinds of tasks, and the badges of achievements. */
import { TASK_TYPE } from '../../src/define';
import { type IconName, icon } from '../art/icons';
import { at, C, dot, edge, GRADES, shape, star, times } from '../art/shapes';
import { mark, numbered, series, shield, upTo } from './marks';
import { onPage } from './picture';

const TASKS: Partial<Record<TASK_TYPE, IconName>> = {
  [TASK_TYPE.DEVELOP]: 'book',
  [TASK_TYPE.CHALLENGE]: 'stage',
  [TASK_TYPE.WEEKLY]: 'event',
  [TASK_TYPE.ACTIVE]: 'fire',
  [TASK_TYPE.ACHIEVE]: 'rank',
};

/** The client knows the kinds of achievements by these names. */
const BADGES: Record<string, IconName> = {
  chengzhang: 'book',
  juese: 'friend',
  jingji: 'stage',
  gonghui: 'guild',
  zonghe: 'rank',
};
const ACHIEVE_LEVELS = 3;
const stars = (level: number, y: number, r: number, fill: string) =>
  times(level, (i) => star((i - (level - 1) / 2) * r * 2.1, y, r, fill, edge(1.6)));
const badge = (name: IconName, level: number) =>
  shape('M-22,-34 H22 L12,4 H-12Z', C.rim, edge()) +
  dot(0, 12, 28, GRADES[level + 1]!, edge(4)) +
  dot(0, 12, 20, C.enamel, edge(2.5)) +
  at(0, 12, icon(name, 0.6)) +
  stars(level, 40, 6.5, C.yolk);
const badges = Object.entries(BADGES).flatMap(([kind, name]) =>
  upTo(ACHIEVE_LEVELS).map((level) => mark(`image/form/achieve/badge/${kind}${level}`, [72, 100], badge(name, level))),
);

export const taskPictures = onPage('task', [
  ...series('task/task_type_', TASKS as Record<string, IconName>, [50, 50], (name) => icon(name)),
  ...badges,
  ...series(
    'achieve/achieveLevel',
    numbered(upTo(ACHIEVE_LEVELS)),
    [48, 60],
    (level) => shield(GRADES[level + 1]!) + stars(level, -4, 6, C.enamel),
  ),
]);
