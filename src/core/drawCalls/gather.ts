import type { Node } from '../../engine';
import { batchKeyOf, batchTypeOf } from './batchKey';
import { GDcBatchType, GDcDisType, GDcSortMode, GDcUnitConfigSetupType } from './enums';
import { GDcDataDiff, type GDcDataDiffKey } from './GDcDataDiff';
import { getNodeData } from './GDcDataNode';
import { GDcUnitConfigSetup } from './GDcUnitConfigSetup';
import { Touching } from './touching';

const { Auto, Lable, Sprite } = GDcUnitConfigSetupType;

const diff = new GDcDataDiff();
const touching = new Touching();
/** Where each node of the layer is drawn, in steps that leave room for all others before and after it. */
let ranks = new Float64Array(0);
/** The same in order, each with the node's place added. */
let sorted = new Float64Array(0);

/**
 * Adds a layer to the list, with nodes of one key together. Each passes only nodes that it does not touch, so the eye
 * sees no difference. The result is what the layer would have cost.
 */
export function gather(layer: readonly Node[], list: Node[]): number {
  const count = layer.length;
  classify(layer);
  const cost = diff.dcBreak;
  if (ranks.length < count) {
    ranks = new Float64Array(count * 2);
    sorted = new Float64Array(count * 2);
  }
  for (let place = 0; place < count; place++) ranks[place] = place * count * 2;
  touching.load(layer);
  diff.sort();
  for (const { keys } of diff.types) for (const key of keys) if (key.count > 1) gatherKey(key);
  diff.clear();
  for (let place = 0; place < count; place++) sorted[place] = ranks[place]! * count + place;
  sorted.subarray(0, count).sort();
  for (let i = 0; i < count; i++) list.push(layer[sorted[i]! % count]!);
  return cost;
}

/** Notes which nodes share a key. */
function classify(nodes: readonly Node[]): void {
  for (let place = 0; place < nodes.length; place++) {
    const data = getNodeData(nodes[place]!)!;
    const type = batchTypeOf(data);
    if (type === GDcBatchType.No) continue;
    diff.add(type, batchKeyOf(data), place, data.disType === GDcDisType.Sprite ? GDcSortMode.End : GDcSortMode.Top);
  }
}

/** Each member joins the one before it, or after it in `Top` mode, unless something between them touches it. */
function gatherKey({ list, count, sortMode }: GDcDataDiffKey): void {
  const step = sortMode === GDcSortMode.Top ? -1 : 1;
  let i = sortMode === GDcSortMode.Top ? count - 1 : 0;
  let next = ranks[list[i]!]!;
  for (i += step; i >= 0 && i < count; i += step) {
    const member = list[i]!;
    const own = ranks[member]!;
    const isFree = !touching.hasBetween(member, Math.min(own, next), Math.max(own, next), ranks);
    next = isFree ? next + step : own;
    ranks[member] = next;
  }
}

/** Adds a layer by the run's own rules, each over those that come after it. The result is as that of `gather`. */
export function followRules(layer: readonly Node[], rules: readonly GDcUnitConfigSetup[], list: Node[]): number {
  let cost = 0;
  const rest = rules.find(({ type }) => type === Auto) ?? new GDcUnitConfigSetup();
  const taken = new Map([...rules, rest].map((rule) => [rule, [] as Node[]]));
  for (const node of layer) taken.get(ruleFor(node, rules) ?? rest)!.push(node);
  for (const [rule, nodes] of [...taken].reverse()) {
    const isGrouped = rule.textSortEnable && (rule.type === Lable || rule.type === Sprite);
    if (rule === rest) cost = gather(nodes, list);
    else list.push(...(isGrouped ? groupByKey(nodes) : nodes));
  }
  return cost;
}

function ruleFor(node: Node, rules: readonly GDcUnitConfigSetup[]): GDcUnitConfigSetup | undefined {
  const data = getNodeData(node)!;
  const name = data.name ?? node.name;
  return rules.find((rule) => rule.takesName(name)) ?? rules.find((rule) => rule.takesKind(data));
}

/** Here nodes pass others that they touch: whoever set the rule accepts that. */
function groupByKey(nodes: readonly Node[]): Node[] {
  const groups = new Map<string, Node[]>();
  for (const node of nodes) {
    const key = batchKeyOf(getNodeData(node)!);
    const group = groups.get(key);
    if (group) group.push(node);
    else groups.set(key, [node]);
  }
  return [...groups.values()].flat();
}
