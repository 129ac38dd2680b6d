/** What glitters on the cell of an item with a grade: one star after the other, in its corners. */
import { dot, edge, star, times } from '../art/shapes';
import type { FigureSource } from './figure';

const spark = (x: number, y: number) => star(x, -y, 6, '#FFF3C9', edge(1.4));

/** A star is lit for the first quarter of its turn. */
function flash(turn: number) {
  const light = Math.sin(Math.PI * Math.min(1, (turn % 1) * 4));
  return { scaleX: light, scaleY: light, alpha: light };
}

export const sparkle: FigureSource = {
  path: 'skills/0x80000003',
  // These bones do not carry each other.
  parts: { leg1: spark(-24, 24), leg2: spark(25, 20) },
  joints: { leg1: [-24, 24], leg2: [25, 20] },
  motions: { IDLE1: { frames: 48, pose: (t) => ({ leg1: flash(t), leg2: flash(t + 0.75) }) } },
};

const halo =
  dot(0, -50, 32, 'none', edge(7, '#FFB938')) +
  times(8, (i) =>
    star(40 * Math.cos((i * Math.PI) / 4), 40 * Math.sin((i * Math.PI) / 4) - 50, 8, '#FFF3C9', edge(1.6)),
  );

/** What lights up a prize that a wish has won. */
export const wishCameTrue: FigureSource = {
  path: 'skills/0x80000004',
  parts: { leg1: halo },
  joints: { leg1: [0, 50] },
  motions: {
    IDLE1: {
      frames: 36,
      pose: (t) => ({
        leg1: { scaleX: 1 + t / 2, scaleY: 1 + t / 2, alpha: Math.min(1, 3 * Math.sin(Math.PI * t)) },
      }),
    },
  },
};
