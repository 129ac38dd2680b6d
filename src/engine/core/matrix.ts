import type { Matrix } from '../backend';

export interface Point {
  x: number;
  y: number;
}

export function identity(): Matrix {
  return { a: 1, b: 0, c: 0, d: 1, tx: 0, ty: 0 };
}

const RADIANS = Math.PI / 180;

/** Moves by (x, y), turns by the angle in degrees, and scales. */
export function compose(out: Matrix, x: number, y: number, angle: number, scaleX: number, scaleY: number): Matrix {
  const cos = angle ? Math.cos(angle * RADIANS) : 1;
  const sin = angle ? Math.sin(angle * RADIANS) : 0;
  out.a = cos * scaleX;
  out.b = sin * scaleX;
  out.c = -sin * scaleY;
  out.d = cos * scaleY;
  out.tx = x;
  out.ty = y;
  return out;
}

/** out = left x right; `out` may be either of the two. */
export function multiply(out: Matrix, left: Matrix, right: Matrix): Matrix {
  const { a, b, c, d } = right;
  const x = right.tx;
  const y = right.ty;
  const la = left.a;
  const lb = left.b;
  const lc = left.c;
  const ld = left.d;
  const ltx = left.tx;
  const lty = left.ty;
  out.a = la * a + lc * b;
  out.b = lb * a + ld * b;
  out.c = la * c + lc * d;
  out.d = lb * c + ld * d;
  out.tx = la * x + lc * y + ltx;
  out.ty = lb * x + ld * y + lty;
  return out;
}

export function transform(m: Matrix, x: number, y: number): Point {
  return { x: m.a * x + m.c * y + m.tx, y: m.b * x + m.d * y + m.ty };
}

/** The point that `m` takes to (x, y); (0, 0) when `m` flattens everything. */
export function untransform(m: Matrix, x: number, y: number): Point {
  const det = m.a * m.d - m.b * m.c;
  if (!det) return { x: 0, y: 0 };
  const dx = x - m.tx;
  const dy = y - m.ty;
  return { x: (m.d * dx - m.c * dy) / det, y: (m.a * dy - m.b * dx) / det };
}
