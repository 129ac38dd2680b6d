import { GDcSortMode } from './enums';
import { GDcDataDiff, type GDcDataDiffKey } from './GDcDataDiff';
import type { GDcDataNode } from './GDcDataNode';
import { rectWithRect } from './GDcRect';
import { GDcRunClassify, keyOf } from './GDcRunClassify';

const diff = new GDcDataDiff();

export const GDcRunSort = {
  /**
   * Brings the nodes of each key together. They pass only nodes that they do not touch, so the picture stays the same.
   * Returns the draw calls that the layer would have cost without that.
   */
  unit(layer: GDcDataNode[]): number {
    // Cleared here and not at the end: after an error the next frame would begin with old keys.
    diff.clear();
    GDcRunClassify.run(layer, diff);
    const cost = diff.dcBreak;
    diff.sort();
    for (const { keys } of diff.types) for (const key of keys) gather(layer, key);
    return cost;
  },

  /** Groups the nodes by key. They also pass nodes that they touch: whoever has set the rule accepts that. */
  nodes(layer: readonly GDcDataNode[]): GDcDataNode[] {
    const groups = new Map<string, GDcDataNode[]>(layer.map((data) => [keyOf(data), []]));
    for (const data of layer) groups.get(keyOf(data))!.push(data);
    return [...groups.values()].flat();
  },
};

/** Moves the nodes of a key toward the last of them (`Top`) or the first (`End`), but past none that they touch. */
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
