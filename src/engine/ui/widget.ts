import { Component } from '../core/component';
import { register } from '../core/registry';

/** Keeps distances to the edges of the parent's box; both of a pair stretch the node. */
export class Widget extends Component {
  left: number | null = null;
  right: number | null = null;
  top: number | null = null;
  bottom: number | null = null;
}

register('Widget', Widget);
