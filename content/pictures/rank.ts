/** Medals of the rankings, and the levels of the arena. */
import { at, C, dot, edge, flame, GRADES, light, shape, star, times } from '../art/shapes';
import { pvpLevelInfos } from '../tables/role';
import { digit, numbered, series, shield } from './marks';
import { onPage } from './picture';

/** Gold, silver and copper ladles. */
const medal = (colour: string, place: string) =>
  shape('M-14,-22 H14 L7,0 H-7Z', C.rim, edge()) +
  dot(0, 6, 16, colour, edge()) +
  dot(0, 6, 11, light(colour), edge(2)) +
  at(0, 6, digit(place, 18));
const arena = (level: number) =>
  shield(GRADES[Math.min(5, level - 1)]!) +
  times(Math.min(3, level), (i) => star((i - (Math.min(3, level) - 1) / 2) * 11, -12, 5, C.enamel, edge(1.4))) +
  flame(0, 8, 0.75);

export const rankPictures = onPage('rank', [
  ...series('rank/rank_', numbered(['#FFC74A', '#C6D0D4', '#D98A5A']), [44, 52], medal),
  ...series(
    'match/icon',
    Object.fromEntries(Object.keys(pvpLevelInfos).map((level) => [level, Number(level)])),
    [48, 60],
    arena,
  ),
]);
