import { GDcSortMode } from './enums';
import { GDcDataDiff, type GDcDataDiffKey } from './GDcDataDiff';
import type { GDcDataNode } from './GDcDataNode';
import { rectWithRect } from './GDcRect';
import { GDcRunClassify, keyOf } from './GDcRunClassify';

const diff = new GDcDataDiff();

export const GDcRunSort = {
  /**
   * Brings the nodes of each key together. They pass only nodes that they do not touch, so the eye sees no difference.
   * The result is what the layer would have cost.
   */
  unit(layer: GDcDataNode[]): number {
    // Not at the end: an error on the way would leave its keys to the next frame.
    diff.clear();
    GDcRunClassify.run(layer, diff);
    const cost = diff.dcBreak;
    diff.sort();
    for (const { keys } of diff.types) for (const key of keys) gather(layer, key);
    return cost;
  },

  /** Groups by key. Here nodes pass others that they touch: whoever set the rule accepts that. */
  nodes(layer: readonly GDcDataNode[]): GDcDataNode[] {
    const groups = new Map<string, GDcDataNode[]>(layer.map((data) => [keyOf(data), []]));
    for (const data of layer) groups.get(keyOf(data))!.push(data);
    return [...groups.values()].flat();
  },
};

/** Moves the members as near to the last one, or else to the first one, as nothing that they touch is in the way. */
function gather(layer: GDcDataNode[], { list, sortMode }: GDcDataDiffKey): void {
  const step = sortMode === GDcSortMode.Top ? 1 : -1;
  if (step > 0) list.reverse();
  const end = layer.indexOf(list[0]!) - step;
  for (let i = 1; i < list.length; i++) {
    const member = list[i]!;
    let at = layer.indexOf(member);
    for (; at !== end && !touch(member, layer[at + step]!); at += step) layer[at] = layer[at + step]!;
    layer[at] = member;
  }
}

const touch = ({ rect: a }: GDcDataNode, { rect: b }: GDcDataNode): boolean => !!a && !!b && rectWithRect(a, b);
