import type { Node } from '../../engine';
import { batchKeyOf, batchTypeOf } from './batchKey';
import { GDcBatchType, GDcDisType, GDcSortMode, GDcUnitConfigSetupType } from './enums';
import { GDcDataDiff } from './GDcDataDiff';
import { getNodeData } from './GDcDataNode';
import { GDcUnitConfigSetup } from './GDcUnitConfigSetup';

const { Auto, Lable, Sprite } = GDcUnitConfigSetupType;

const diff = new GDcDataDiff();
/** Left, bottom, right and top of each node of the layer: some 100,000 pairs are compared on a full screen. */
let boxes = new Float64Array(0);
/** The layer as it becomes: each node by its first place. */
let order = new Int32Array(0);
const before: Node[] = [];

/**
 * Brings nodes of one key together. Each passes only nodes that it does not touch, so the eye sees no difference.
 * The result is what the layer would have cost.
 */
export function gather(nodes: Node[]): number {
  classify(nodes);
  const cost = diff.dcBreak;
  measure(nodes);
  diff.sort();
  for (const { keys } of diff.types) {
    for (const { list, sortMode } of keys) if (list.length > 1) gatherKey(list, sortMode);
  }
  diff.clear();
  for (const node of nodes) before.push(node);
  for (let i = 0; i < nodes.length; i++) nodes[i] = before[order[i]!]!;
  before.length = 0;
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

function measure(nodes: readonly Node[]): void {
  if (order.length < nodes.length) {
    order = new Int32Array(nodes.length * 2);
    boxes = new Float64Array(nodes.length * 8);
  }
  for (let i = 0; i < nodes.length; i++) {
    const rect = getNodeData(nodes[i]!)?.rect;
    order[i] = i;
    // What has no size touches nothing.
    boxes[i * 4] = rect ? rect.x1 : Infinity;
    boxes[i * 4 + 1] = rect ? rect.y1 : Infinity;
    boxes[i * 4 + 2] = rect ? rect.x2 : -Infinity;
    boxes[i * 4 + 3] = rect ? rect.y2 : -Infinity;
  }
}

/** Moves each member towards the next one, from the member that stays where it is outwards. */
function gatherKey(members: readonly number[], mode: GDcSortMode): void {
  const step = mode === GDcSortMode.Top ? 1 : -1;
  let i = mode === GDcSortMode.Top ? members.length - 1 : 0;
  let next = members[i]!;
  let at = order.indexOf(next);
  for (i -= step; i >= 0 && i < members.length; i -= step) {
    const member = members[i]!;
    do at -= step;
    while (order[at] !== member);
    let to = at;
    for (; order[to + step] !== next && !touches(member, order[to + step]!); to += step) order[to] = order[to + step]!;
    order[to] = member;
    next = member;
  }
}

function touches(a: number, b: number): boolean {
  const [i, j] = [a * 4, b * 4];
  return (
    boxes[i]! <= boxes[j + 2]! &&
    boxes[i + 2]! >= boxes[j]! &&
    boxes[i + 1]! <= boxes[j + 3]! &&
    boxes[i + 3]! >= boxes[j + 1]!
  );
}

/** Orders a layer by the run's own rules, each over those that come after it. The result is as that of `gather`. */
export function followRules(nodes: Node[], rules: readonly GDcUnitConfigSetup[]): number {
  const rest = rules.find(({ type }) => type === Auto) ?? new GDcUnitConfigSetup();
  const taken = new Map([...rules, rest].map((rule) => [rule, [] as Node[]]));
  for (const node of nodes.splice(0)) taken.get(ruleFor(node, rules) ?? rest)!.push(node);
  const cost = gather(taken.get(rest)!);
  for (const [{ type, textSortEnable }, list] of [...taken].reverse()) {
    const isGrouped = textSortEnable && (type === Lable || type === Sprite);
    nodes.push(...(isGrouped ? groupByKey(list) : list));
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
