import { BATTLE_MAP_GRID_ITEM_HEIGHT, BATTLE_MAP_GRID_ITEM_WIDTH } from '../../../define/battle';
import { Node } from '../../../engine';

/** A new, empty child; the last one unless an index says otherwise. */
export function addNode(parent: Node, name: string, index?: number): Node {
  const node = new Node(name);
  parent.addChild(node, index);
  return node;
}

/** Gives the node the box of one cell, standing on its position. */
export function standInCell(node: Node): void {
  node.setAnchor(0.5, 0);
  node.setSize(BATTLE_MAP_GRID_ITEM_WIDTH, BATTLE_MAP_GRID_ITEM_HEIGHT);
}
