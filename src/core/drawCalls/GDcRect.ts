import type { Matrix, Node } from '../../engine';
import { Pool } from '../Pool';

/** An upright rectangle on the screen: x1 is its left, y1 its bottom, x2 its right and y2 its top edge. */
export class GDcRect {
  static readonly pool = new Pool(() => new GDcRect(), 0);
  x1 = 0;
  y1 = 0;
  x2 = 0;
  y2 = 0;

  set(x1: number, y1: number, x2: number, y2: number): this {
    this.x1 = x1;
    this.y1 = y1;
    this.x2 = x2;
    this.y2 = y2;
    return this;
  }

  /** Makes the rectangle endless, so that it touches every other. */
  spread(): this {
    return this.set(-Infinity, -Infinity, Infinity, Infinity);
  }

  free(): void {
    this.set(0, 0, 0, 0);
  }
}

/** Edges that meet count as touching. */
export const rectWithRect = (a: GDcRect, b: GDcRect): boolean =>
  a.x1 <= b.x2 && a.x2 >= b.x1 && a.y1 <= b.y2 && a.y2 >= b.y1;

export const rectCoverRect = (a: GDcRect, b: GDcRect): boolean =>
  a.x1 <= b.x1 && a.x2 >= b.x2 && a.y1 <= b.y1 && a.y2 >= b.y2;

/** The upright rectangle around a box at the node's anchor point, after the matrix has moved and turned it. */
export function getRectWH(node: Node, width: number, height: number, matrix: Matrix, out: GDcRect | null): GDcRect {
  return carry(matrix, (0.5 - node.anchorX) * width, (0.5 - node.anchorY) * height, width / 2, height / 2, out);
}

export function getRect(node: Node, matrix: Matrix, out: GDcRect | null): GDcRect {
  return getRectWH(node, node.width, node.height, matrix, out);
}

/** Makes `rect` so large that it also holds a box that is given in the node's own space. */
export function widen(rect: GDcRect, matrix: Matrix, left: number, bottom: number, right: number, top: number): void {
  const more = carry(matrix, (left + right) / 2, (bottom + top) / 2, (right - left) / 2, (top - bottom) / 2, scratch);
  rect.set(
    Math.min(rect.x1, more.x1),
    Math.min(rect.y1, more.y1),
    Math.max(rect.x2, more.x2),
    Math.max(rect.y2, more.y2),
  );
}

const scratch = new GDcRect();

/** The upright rectangle around a box, given by its middle and half its size, after the matrix has turned it. */
function carry(m: Matrix, x: number, y: number, halfWidth: number, halfHeight: number, out: GDcRect | null): GDcRect {
  const middleX = m.a * x + m.c * y + m.tx;
  const middleY = m.b * x + m.d * y + m.ty;
  const reachX = Math.abs(m.a * halfWidth) + Math.abs(m.c * halfHeight);
  const reachY = Math.abs(m.b * halfWidth) + Math.abs(m.d * halfHeight);
  const rect = out ?? GDcRect.pool.alloc();
  return rect.set(middleX - reachX, middleY - reachY, middleX + reachX, middleY + reachY);
}
