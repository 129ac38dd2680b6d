import { GDcUnitConfigSetupType } from './enums';
import type { GDcDataNode } from './GDcDataNode';
import { GDcRunSort } from './GDcRunSort';
import { GDcUnitConfigSetup } from './GDcUnitConfigSetup';

const { Auto, Lable, Sprite } = GDcUnitConfigSetupType;

/**
 * Orders a layer by the run's own rules: nodes of an earlier rule are drawn over those of later ones. Returns the draw
 * calls that the nodes without a rule have cost so far.
 */
export function followRules(layer: GDcDataNode[], rules: readonly GDcUnitConfigSetup[]): number {
  const rest = rules.find(({ type }) => type === Auto) ?? new GDcUnitConfigSetup();
  const taken = new Map([...rules, rest].map((rule) => [rule, [] as GDcDataNode[]]));
  for (const data of layer.splice(0)) taken.get(ruleFor(data, rules) ?? rest)!.push(data);
  const cost = GDcRunSort.unit(taken.get(rest)!);
  for (const [{ type, textSortEnable }, nodes] of [...taken].reverse()) {
    const isGrouped = textSortEnable && (type === Lable || type === Sprite);
    layer.push(...(isGrouped ? GDcRunSort.nodes(nodes) : nodes));
  }
  return cost;
}

function ruleFor(data: GDcDataNode, rules: readonly GDcUnitConfigSetup[]): GDcUnitConfigSetup | undefined {
  const name = data.name ?? data.node.name;
  return rules.find((rule) => rule.takesName(name)) ?? rules.find((rule) => rule.takesKind(data));
}
