/** What moves on a result: its stars, and the sign of a new level. */
import { icon } from '../art/icons';
import { bigStar } from '../art/result';
import { at, C, each, edge, star, turned } from '../art/shapes';
import type { FigureSource } from './figure';
import { type Bend, type Motion, through } from './motions';

/** The stars from left to right, with y upwards. All figures have the same bones; these three don't carry each other. */
const STARS = [
  { bone: 'leg1', x: -100, y: 80, radius: 42, turn: -14 },
  { bone: 'leg2', x: 0, y: 58, radius: 54, turn: 0 },
  { bone: 'body', x: 100, y: 80, radius: 42, turn: 14 },
] as const;
type Star = (typeof STARS)[number];

const drawStar = ({ x, y, radius, turn }: Star, isLit: boolean) => at(x, -y, turned(turn, bigStar(radius, isLit)));

/** In each third of the motion, one star comes down on its place. `t` runs from 0 to 1. */
function landing(t: number, index: number): Bend {
  const share = 3 * t - index;
  const scale = through([0, 2.6], [0.6, 0.85], [1, 1])(share);
  return {
    scaleX: scale,
    scaleY: scale,
    turn: through([0, -70], [0.6, 0])(share),
    alpha: through([0, 0], [0.4, 1])(share),
  };
}

const earn = (count: number): Motion => ({
  frames: 15,
  pose: (t) => Object.fromEntries(STARS.map(({ bone }, i) => [bone, i < count ? landing(t, i) : { alpha: 0 }])),
});

const rising = (t: number): Bend => ({
  y: 130 * (t % 1),
  alpha: through([0, 0], [0.2, 1], [0.7, 1], [0.95, 0])(t % 1),
});
const spark = (x: number, y: number) => star(x, y, 10, C.yolk, edge(2.5));

export const resultFigures: FigureSource[] = [
  {
    path: 'form/result/stars',
    parts: {
      shadow: each(STARS, (one) => drawStar(one, false)),
      ...Object.fromEntries(STARS.map((one) => [one.bone, drawStar(one, true)])),
    },
    joints: Object.fromEntries(STARS.map(({ bone, x, y }) => [bone, [x, y]])),
    reach: [160, 140],
    motions: Object.fromEntries([0, 1, 2, 3].map((count) => [`IDLE${count}`, earn(count)])),
  },
  {
    path: 'form/result/levelUp',
    parts: {
      leg1: at(-92, -90, icon('rise')) + spark(86, -40),
      leg2: at(96, -120, icon('rise')) + spark(-80, -30),
      body: at(-76, -50, icon('rise'), 0.7) + spark(74, -150),
    },
    reach: [130, 170],
    motions: {
      IDLE1: { frames: 24, pose: (t) => ({ leg1: rising(t), leg2: rising(t + 1 / 3), body: rising(t + 2 / 3) }) },
    },
  },
];
