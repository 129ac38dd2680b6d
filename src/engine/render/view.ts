import type { Container } from 'pixi.js';
import type { Matrix } from '../backend';
import type { DrawItem } from '../drawList';
import type { Quad } from './quad';

/** The facts about the canvas that the views need. */
export interface Surface {
  /** How far the canvas reaches above the design's lower edge, in design units. */
  height: number;
  /** Canvas pixels for each design unit. */
  density: number;
}

/** The smallest thing that is drawn: a quad, or an object of pixi. */
export type Part = Quad | Container;

/** The parts that draw one component. They are kept for a while when it is hidden. */
export abstract class View<T = unknown> {
  /** From back to front; only the first `count` of them are drawn. */
  readonly parts: Part[] = [];
  count = 0;
  /** Number of the last frame in which the component was drawn. */
  lastShown = 0;

  constructor(readonly component: T) {}

  abstract sync(item: DrawItem, surface: Surface): void;

  /** Frees memory that the browser would not free by itself. */
  destroy(): void {}
}

const keepMatrix = (): void => {};

/** Makes a pixi object take its matrix from `place`, instead of from position, scale and angle. */
export function placeable<T extends Container>(part: T): T {
  part.updateLocalTransform = keepMatrix;
  return part;
}

/** Places a part on the screen, where y points down. Its upper left corner comes to (x, y) of the node's space. */
export function place(part: Container, matrix: Matrix, x: number, y: number, screenHeight: number): void {
  const { a, b, c, d } = matrix;
  const now = part.localTransform;
  const tx = a * x + c * y + matrix.tx;
  const ty = screenHeight - (b * x + d * y + matrix.ty);
  if (now.tx === tx && now.ty === ty && now.a === a && now.b === -b && now.c === -c && now.d === d) return;
  now.set(a, -b, -c, d, tx, ty);
  part._onUpdate();
}

export interface Tint {
  /** 0xrrggbb */
  rgb: number;
  /** 0 to 1 */
  alpha: number;
}

const tints = new Map<string, Tint>();

/** Reads "#rrggbb" and "#rrggbbaa". */
export function tintOf(color: string): Tint {
  let tint = tints.get(color);
  if (!tint) {
    tint = {
      rgb: Number.parseInt(color.slice(1, 7), 16) || 0,
      alpha: color.length > 7 ? Number.parseInt(color.slice(7, 9), 16) / 255 : 1,
    };
    tints.set(color, tint);
  }
  return tint;
}
