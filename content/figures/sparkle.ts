/** What glitters on the cell of an item with a grade: one star after the other, in its corners. */
import { edge, star } from '../art/shapes';
import type { FigureSource } from './figure';

const spark = (x: number, y: number) => star(x, -y, 6, '#FFF3C9', edge(1.4));

/** Lit for the first quarter of a turn. */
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
