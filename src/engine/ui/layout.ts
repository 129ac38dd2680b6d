import { Component } from '../core/component';
import { register } from '../core/registry';

export interface Padding {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** Puts the active children in a row, in a column from the top, or in a grid. */
export class Layout extends Component {
  kind: 'horizontal' | 'vertical' | 'grid' = 'horizontal';
  columns = 1;
  spacingX = 0;
  spacingY = 0;
  padding: Padding = { left: 0, right: 0, top: 0, bottom: 0 };
  /** "container" gives the node the size of what it holds. */
  resize: 'none' | 'container' = 'none';
}

register('Layout', Layout);
