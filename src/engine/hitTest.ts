import type { TouchRole } from './core/component';
import { type Point, untransform } from './core/matrix';
import type { Node } from './core/node';
import { fingertip } from './gestures';
import { Mask } from './ui/mask';

const TOUCH_TYPES = ['touch-start', 'touch-move', 'touch-end', 'touch-cancel'];

const hasRole = (node: Node, role: TouchRole): boolean =>
  node.components.some((component) => component.enabled && component.touchRole === role);

const isControl = (node: Node): boolean => hasRole(node, 'control') || node.listensTo('touch-end');

export const keepsTouches = (node: Node): boolean => hasRole(node, 'keep') || hasRole(node, 'control');

const listens = (node: Node): boolean => TOUCH_TYPES.some((type) => node.listensTo(type));

const takesTouches = (node: Node): boolean => keepsTouches(node) || hasRole(node, 'take') || listens(node);

/**
 * The topmost node that takes touches at a point. If the point narrowly misses a small control above that node, the
 * control gets the touch instead. But a control never takes touches from the box of another one beside it.
 */
export function hitTest(root: Node, point: Point): Node | null {
  const missed: Node[] = [];
  const hit = hitIn(root, point, missed);
  const isNeighbour = hit !== null && (isControl(hit) || listens(hit));
  const near = isNeighbour ? missed.filter((control) => hit.isAncestorOf(control)) : missed;
  return near.sort((a, b) => missBy(a, point) - missBy(b, point))[0] ?? hit;
}

/** Whether a finger that is lifted at the point is still on the node. */
export function reaches(node: Node, point: Point): boolean {
  return node.contains(point) || (isControl(node) && Number.isFinite(missBy(node, point)));
}

/** Searches from front to back, so that the first node found is the topmost. All nodes in `missed` lie above it. */
function hitIn(node: Node, point: Point, missed: Node[]): Node | null {
  const isMasked = node.components.some((mask) => mask instanceof Mask && mask.enabled && !mask.shows(point));
  if (isMasked) return null;
  for (let i = node.children.length - 1; i >= 0; i--) {
    const child = node.children[i]!;
    const found = child.active ? hitIn(child, point, missed) : null;
    if (found) return found;
  }
  if (!takesTouches(node)) return null;
  if (node.contains(point)) return node;
  if (reaches(node, point)) missed.push(node);
  return null;
}

/** How far the point lies outside the node's box on the screen; infinite when no finger could have meant the node. */
function missBy(node: Node, point: Point): number {
  const { drawMatrix: matrix, width, height } = node;
  const [scaleX, scaleY] = [Math.hypot(matrix.a, matrix.b), Math.hypot(matrix.c, matrix.d)];
  if (!(width * scaleX) || !(height * scaleY)) return Number.POSITIVE_INFINITY;
  const { x, y } = untransform(matrix, point.x, point.y);
  const outX = outside(Math.abs(x - (0.5 - node.anchorX) * width) * scaleX, width * scaleX);
  const outY = outside(Math.abs(y - (0.5 - node.anchorY) * height) * scaleY, height * scaleY);
  return Math.hypot(outX, outY);
}

function outside(fromMiddle: number, length: number): number {
  if (fromMiddle <= length / 2) return 0;
  return fromMiddle <= fingertip() / 2 ? fromMiddle - length / 2 : Number.POSITIVE_INFINITY;
}
