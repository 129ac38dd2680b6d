/** Medals of the rankings, and the levels of the arena. */
import { basket } from '../art/chapter';
import { food } from '../art/figures';
import { confetti, counter, glint, large, RIM } from '../art/focal';
import { HALLS } from '../art/halls';
import { icon } from '../art/icons';
import { at, C, dot, edge, flame, flip, GRADES, light, shape, star, times } from '../art/shapes';
import { garland } from '../art/street';
import { pvpLevelInfos } from '../tables/role';
import { digit, numbered, series, shield } from './marks';
import type { PictureSource } from './picture';

/** Gold, silver and copper ladles. */
const medal = (colour: string, place: string) =>
  shape('M-14,-22 H14 L7,0 H-7Z', C.rim, edge()) +
  dot(0, 6, 16, colour, edge()) +
  dot(0, 6, 11, light(colour), edge(2)) +
  at(0, 6, digit(place, 18));
/**
 * The colour changes up to level 6 and then stays, while the stars stop at three. They are centred
 * around x 0 at steps of 11: level 2 has them at -5.5 and 5.5, level 3 at -11, 0 and 11. Levels
 * must start at 1, because 0 would look for a grade at index -1.
 */
const arena = (level: number) =>
  shield(GRADES[Math.min(5, level - 1)]!) +
  times(Math.min(3, level), (i) => star((i - (Math.min(3, level) - 1) / 2) * 11, -12, 5, C.enamel, edge(1.4))) +
  flame(0, 8, 0.75);

/**
 * In the order of the places, first to third. The towers read it with place - 1, the medals
 * through numbered.
 */
const METALS = ['#FFC74A', '#C6D0D4', '#D98A5A'];

/**
 * Storeys are stacked 42 apart from y 464 upwards. The figure's origin moves up with them: at y
 * 334 for 3 storeys, at 250 for 5. The medal hangs 40 below it and is drawn last, so that it lies
 * over the steamers. The place must be 1 to 3, since there are three metals.
 */
const tower = (x: number, storeys: number, place: number, figure: string) =>
  at(
    x,
    464,
    times(storeys, (i) => at(0, -i * 42, basket(), 0.94)),
  ) +
  at(x, 460 - storeys * 42, figure) +
  at(x, 500 - storeys * 42, medal(METALS[place - 1]!, String(place)));

// biome-ignore format: one part a line
const festoons =
  garland(-4, -10, 179, -10) + garland(179, -10, 362, -10) +
  confetti([[40, 120], [322, 132], [76, 176], [300, 204], [22, 204], [340, 240], [90, 108], [276, 88]]) +
  glint(120, 94, 10) + glint(244, 136, 8);

/** Three towers of steamers; the winner balances the cup. */
// biome-ignore format: one part a line
const podium =
  festoons +
  tower(64, 3, 2, large(food('zongzi', RIM), 1.25)) +
  tower(294, 2, 3, flip(large(food('xiaolong', RIM), 1.25))) +
  tower(179, 5, 1, large(food('mooncake', { ...RIM, mood: 'shout' }), 1.6)) +
  at(181, 112, icon('rank', 1.8)) +
  counter(463, 358, 558);

/** The podium without figures. Players stand on it. */
const emptyPodium =
  festoons + tower(64, 3, 2, '') + tower(294, 2, 3, '') + tower(179, 5, 1, '') + counter(463, 358, 558);

/**
 * The large grounds set no origin and count from the upper left corner; medals and arena signs
 * come from series and are centred. For the medals, series passes the colour as the value and the
 * place as the key, which is printed on them. The arena table repeats the level as a number,
 * because arena calculates with it.
 */
export const rankPictures: PictureSource[] = [
  { path: 'image/form/rank/tier_podium', size: [358, 558], svg: podium },
  ...Object.entries(HALLS).map(([name, svg]) => ({
    path: `image/form/rank/hall_${name}`,
    size: [358, 558] as const,
    svg: counter(463, 358, 558) + at(179, 464, svg),
  })),
  { path: 'image/form/rank/empty_podium', size: [358, 558], svg: emptyPodium },
  ...series('rank/rank_', numbered(METALS), [44, 52], medal),
  ...series(
    'match/icon',
    Object.fromEntries(Object.keys(pvpLevelInfos).map((level) => [level, Number(level)])),
    [48, 60],
    arena,
  ),
];
