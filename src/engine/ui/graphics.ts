import { register } from '../core/registry';
import { Renderer } from './renderer';

export interface StrokedRect {
  x: number;
  y: number;
  width: number;
  height: number;
  lineWidth: number;
  color: string;
}

/** Draws outlines of boxes in the node's own space. */
export class Graphics extends Renderer {
  lineWidth = 1;
  strokeColor = '#000000';
  /** All outlines since the last `clear`. Each change makes a new list. */
  strokes: readonly StrokedRect[] = [];

  #path: { x: number; y: number; width: number; height: number }[] = [];

  clear(): void {
    this.#path = [];
    this.strokes = [];
  }

  /** Adds a box to the path; `x` and `y` are its lower left corner. */
  rect(x: number, y: number, width: number, height: number): void {
    this.#path.push({ x, y, width, height });
  }

  stroke(): void {
    const { lineWidth, strokeColor: color } = this;
    this.strokes = [...this.strokes, ...this.#path.map((box) => ({ ...box, lineWidth, color }))];
    this.#path = [];
  }
}

register('Graphics', Graphics);
