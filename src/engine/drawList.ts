import type { Matrix } from './backend';
import type { Node } from './core/node';
import type { Mask } from './ui/mask';
import type { Renderer } from './ui/renderer';

/** One drawing component. A `Renderer` answers `drawRole` with "item", a `Mask` with "mask". */
export interface DrawItem {
  component: Renderer;
  matrix: Matrix;
  /** Of the node and all its parents, 0 to 1. */
  opacity: number;
}

/** What one mask clips, or everything. Groups, items and arrays are reused in the next frame. */
export interface DrawGroup {
  mask: Mask | null;
  /** Of the mask's node. */
  matrix: Matrix;
  items: (DrawItem | DrawGroup)[];
}

export function isGroup(entry: DrawItem | DrawGroup): entry is DrawGroup {
  return 'items' in entry;
}

export function buildDrawList(_root: Node): DrawGroup {
  return { mask: null, matrix: _root.worldMatrix, items: [] };
}
