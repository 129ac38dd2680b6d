import { Component } from '../core/component';
import type { Node } from '../core/node';
import { register } from '../core/registry';
import { dropPending, pendLayout } from '../core/settle';

/** Copied layouts share this object: give a layout a new one instead of changing it. */
export interface Padding {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

/**
 * Puts the active children in a row, in a column from the top, or in a grid. A row sets only their x, a column only
 * their y. Changes of the children are noticed; after changing a field of the layout call `refresh`.
 */
export class Layout extends Component {
  kind: 'horizontal' | 'vertical' | 'grid' = 'horizontal';
  /** The number of columns of a grid. */
  columns = 1;
  spacingX = 0;
  spacingY = 0;
  padding: Padding = { left: 0, right: 0, top: 0, bottom: 0 };
  /** "container" gives the node the size of its children together. */
  resize: 'none' | 'container' = 'none';

  refresh(): void {
    pendLayout(this);
  }

  override onAttached(): void {
    pendLayout(this);
  }

  override onChildrenChanged(): void {
    pendLayout(this);
  }

  override onEnded(): void {
    dropPending(this);
  }

  settle(): void {
    if (!this.enabled) return;
    const rows = this.rows();
    if (this.resize === 'container') this.fit(rows);
    const { node, padding, spacingX, spacingY } = this;
    const left = padding.left - node.anchorX * node.width;
    let top = (1 - node.anchorY) * node.height - padding.top;
    for (const row of rows) {
      let x = left;
      for (const child of row) {
        if (this.kind !== 'vertical') child.x = x + child.anchorX * child.width;
        if (this.kind !== 'horizontal') child.y = top - (1 - child.anchorY) * child.height;
        x += child.width + spacingX;
      }
      top -= heightOf(row) + spacingY;
    }
  }

  /** A row is a grid of one row, a column a grid of one column. */
  private rows(): Node[][] {
    const children = this.node.children.filter((child) => child.active);
    const columns = { horizontal: children.length, vertical: 1, grid: Math.max(1, this.columns) }[this.kind];
    const rows: Node[][] = [];
    for (let i = 0; i < children.length; i += columns) rows.push(children.slice(i, i + columns));
    return rows;
  }

  private fit(rows: Node[][]): void {
    const { node, padding, spacingX, spacingY } = this;
    const widths = rows.map((row) =>
      sum(
        row.map((child) => child.width),
        spacingX,
      ),
    );
    const width = padding.left + Math.max(0, ...widths) + padding.right;
    const height = padding.top + sum(rows.map(heightOf), spacingY) + padding.bottom;
    node.setSize(this.kind === 'vertical' ? node.width : width, this.kind === 'horizontal' ? node.height : height);
  }
}

function heightOf(row: Node[]): number {
  return Math.max(0, ...row.map((child) => child.height));
}

function sum(lengths: number[], spacing: number): number {
  return lengths.reduce((total, length) => total + length, 0) + Math.max(0, lengths.length - 1) * spacing;
}

register('Layout', Layout);
