import { Component, type Node, register, Widget } from '../engine';

/** Marks a part that no phone's camera may cover. `formMgr` makes the whole screen smaller until the part is free. */
export class ClearOfCamera extends Component {}
register('ClearOfCamera', ClearOfCamera);

/** How far the marked parts reach from the screen's middle. Parts with a `Widget` are left to `updateOffsetX`. */
export function reachOf(parent: Node, middle = 0, scale = 1): number {
  const reaches = parent.children.map((node) => {
    if (node.getComponent(Widget)) return 0;
    const x = middle + node.x * scale;
    const size = scale * Math.abs(node.scaleX);
    if (!node.getComponent(ClearOfCamera)) return reachOf(node, x, size);
    const left = x - node.anchorX * node.width * size;
    return Math.max(-left, left + node.width * size);
  });
  return Math.max(0, ...reaches);
}
