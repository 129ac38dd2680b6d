import { MODEL_LAYER_TYPE } from '../../../define';
import type { Node } from '../../../engine';
import { BattleEntityView } from './BattleEntityView';

/**
 * The order in which a figure is drawn. Effects and fires belong to no row: they come in front, in the order of layers.
 */
function depthOf(node: Node): number {
  const view = node.getComponent(BattleEntityView);
  const layer = view?.entityModel?.modelData.layer ?? 0;
  return layer >= MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT ? -layer : node.y + (view?.aside.y ?? 0);
}

/** Sorts a layer: lower rows cover upper ones, and the newest figure of a row is on top. Moves only misplaced ones. */
export function restack(layer: Node): void {
  const depths = layer.children.map(depthOf);
  for (let from = 1; from < depths.length; from++) {
    const depth = depths[from]!;
    let to = from;
    for (; to > 0 && depths[to - 1]! < depth; to--) depths[to] = depths[to - 1]!;
    depths[to] = depth;
    if (to < from) layer.children[from]!.setIndex(to);
  }
}
