import { Component, type DrawRole } from '../core/component';
import { type Point, untransform } from '../core/matrix';
import { register } from '../core/registry';

/** Shows the nodes below only inside the node's box. Touches outside do not reach them. */
export class Mask extends Component {
  shape: 'box' | 'ellipse' = 'box';
  /** Whether the nodes below show only outside the shape. Touches inside it then reach what lies behind. */
  inverted = false;

  override get drawRole(): DrawRole {
    return 'mask';
  }

  /** Whether the nodes below are visible at a point of the world. */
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
