import { Component, type DrawRole } from '../core/component';
import { register } from '../core/registry';

/** Clips drawing and touches of the subtree by the node's box. */
export class Mask extends Component {
  shape: 'box' | 'ellipse' = 'box';
  /** Shows only what lies outside the shape; touches in the hole reach what lies beneath. */
  inverted = false;

  override get drawRole(): DrawRole {
    return 'mask';
  }
}

register('Mask', Mask);
