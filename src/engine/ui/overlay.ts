import type { OverlayBox } from '../backend';
import type { Node } from '../core/node';

/** The place that an element of the page needs to cover the node's box. */
export function overlayBox(node: Node, visible = true): OverlayBox {
  const { width, height, anchorX, anchorY, drawMatrix: matrix } = node;
  return { matrix, x: -anchorX * width, y: -anchorY * height, width, height, visible };
}
