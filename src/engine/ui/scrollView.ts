import { Component } from '../core/component';
import type { Node } from '../core/node';
import { register } from '../core/registry';

/**
 * Raises "scrolling" on its node for every move by finger, wheel, inertia, rebound or a timed scroll,
 * never for a position that code writes to `content`.
 */
export class ScrollView extends Component {
  /** What is moved. */
  content: Node | null = null;
  /** The visible part, which carries the mask; without one the own node. */
  view: Node | null = null;
  horizontal = false;
  vertical = true;
}

register('ScrollView', ScrollView);
