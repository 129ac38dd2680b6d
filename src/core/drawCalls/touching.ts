import type { Node } from '../../engine';
import { getNodeData } from './GDcDataNode';

/** The screen in squares. Whatever lies outside counts to those at the edge. */
const SIDE = 100;
const COLUMNS = 16;
const ROWS = 8;

const columnOf = (x: number): number => Math.min(COLUMNS - 1, Math.max(0, Math.floor(x / SIDE)));
const rowOf = (y: number): number => Math.min(ROWS - 1, Math.max(0, Math.floor(y / SIDE)));

/** Which nodes of a layer touch each other. Nodes are named by their places in the layer. */
export class Touching {
  /** Left, bottom, right and top of each node. */
  private boxes = new Float64Array(0);
  private readonly squares: number[][] = Array.from({ length: COLUMNS * ROWS }, () => []);

  load(nodes: readonly Node[]): void {
    if (this.boxes.length < nodes.length * 4) this.boxes = new Float64Array(nodes.length * 8);
    for (const square of this.squares) square.length = 0;
    for (let i = 0; i < nodes.length; i++) {
      const rect = getNodeData(nodes[i]!)?.rect;
      // What has no size touches nothing.
      this.boxes[i * 4] = rect ? rect.x1 : Infinity;
      this.boxes[i * 4 + 1] = rect ? rect.y1 : Infinity;
      this.boxes[i * 4 + 2] = rect ? rect.x2 : -Infinity;
      this.boxes[i * 4 + 3] = rect ? rect.y2 : -Infinity;
      if (rect) this.some(i, (square) => void square.push(i));
    }
  }

  /** Whether a node that touches this one has a rank between two others. */
  hasBetween(node: number, low: number, high: number, ranks: Float64Array): boolean {
    return this.some(node, (square) => {
      for (const other of square) {
        const rank = ranks[other]!;
        if (rank > low && rank < high && this.touch(node, other)) return true;
      }
      return false;
    });
  }

  /** Visits the squares on which the node lies, until one is what was looked for. */
  private some(node: number, visit: (square: number[]) => boolean | undefined): boolean {
    const { boxes } = this;
    const right = columnOf(boxes[node * 4 + 2]!);
    const top = rowOf(boxes[node * 4 + 3]!);
    for (let row = rowOf(boxes[node * 4 + 1]!); row <= top; row++) {
      for (let column = columnOf(boxes[node * 4]!); column <= right; column++) {
        if (visit(this.squares[row * COLUMNS + column]!)) return true;
      }
    }
    return false;
  }

  private touch(a: number, b: number): boolean {
    const { boxes } = this;
    const i = a * 4;
    const j = b * 4;
    return (
      boxes[i]! <= boxes[j + 2]! &&
      boxes[i + 2]! >= boxes[j]! &&
      boxes[i + 1]! <= boxes[j + 3]! &&
      boxes[i + 3]! >= boxes[j + 1]!
    );
  }
}
