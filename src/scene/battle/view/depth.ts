import { MODEL_LAYER_TYPE } from '../../../define';
import type { Node } from '../../../engine';
import { BattleEntityView } from './BattleEntityView';

/** Effects and fire stand in no row: they lie before all who do, in the order of their layers. */
function depthOf(node: Node): number {
  const view = node.getComponent(BattleEntityView);
  const layer = view?.entityModel?.modelData.layer ?? 0;
  return layer >= MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT ? -layer : node.y + (view?.aside.y ?? 0);
}

/** Draws lower rows over upper ones, and within a row the newest on top. It moves only those who are out of place. */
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
