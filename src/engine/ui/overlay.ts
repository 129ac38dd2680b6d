import type { OverlayBox } from '../backend';
import type { Node } from '../core/node';

/** Where something of the page has to lie to cover the node's box. */
export function overlayBox(node: Node, visible = true): OverlayBox {
  const { width, height, anchorX, anchorY, drawMatrix: matrix } = node;
  return { matrix, x: -anchorX * width, y: -anchorY * height, width, height, visible };
}
