import { Component, type DrawRole } from '../core/component';
import { type Point, untransform } from '../core/matrix';
import { register } from '../core/registry';

/** Clips drawing and touches of the subtree by the node's box. */
export class Mask extends Component {
  shape: 'box' | 'ellipse' = 'box';
  /** Shows only what lies outside the shape; touches in the hole reach what lies beneath. */
  inverted = false;

  override get drawRole(): DrawRole {
    return 'mask';
  }

  /** Whether what lies at a point of the world is to be seen. */
  shows(point: Point): boolean {
    return this.covers(point) !== this.inverted;
  }

  private covers(point: Point): boolean {
    const { node } = this;
    if (!node.contains(point)) return false;
    if (this.shape === 'box') return true;
    const { x, y } = untransform(node.drawMatrix, point.x, point.y);
    return Math.hypot(x / node.width + node.anchorX - 0.5, y / node.height + node.anchorY - 0.5) <= 0.5;
  }
}

register('Mask', Mask);
