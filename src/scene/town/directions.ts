/** Turns held keys and drags into a direction: a vector of length 1 or less. */
import { Direction } from '../../define/client';
import type { KeyName, Point } from '../../engine';

const { UP, DOWN, LEFT, RIGHT } = Direction;

export const STILL: Readonly<Point> = { x: 0, y: 0 };

export const LETTER_KEYS: Partial<Record<KeyName, Direction>> = { W: UP, S: DOWN, A: LEFT, D: RIGHT };
export const DIRECTION_KEYS: typeof LETTER_KEYS = {
  ...LETTER_KEYS,
  ARROW_UP: UP,
  ARROW_DOWN: DOWN,
  ARROW_LEFT: LEFT,
  ARROW_RIGHT: RIGHT,
};

/** The direction for a set of held keys, given as `Direction` flags. */
export function keyDirection(held: number): Point {
  const along = (plus: Direction, minus: Direction) => (held & plus ? 1 : 0) - (held & minus ? 1 : 0);
  const [x, y] = [along(RIGHT, LEFT), along(UP, DOWN)];
  const length = Math.hypot(x, y) || 1;
  return { x: x / length, y: y / length };
}

/** The direction of a drag in pixels. It is shorter after a tiny drag, so that a trembling finger makes nobody run. */
export function dragDirection(x: number, y: number): Point {
  const length = Math.hypot(x, y, 1);
  return { x: x / length, y: y / length };
}
