import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import type { DecomposeInfo } from '../../config/records/equip';
import type { CurrencyMap } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { type ItemRecord, type PropRecord, propRecord } from '../../data/items';
import { COST_TYPE } from '../../define';
import { gemLevelOf, isEquip } from './equipment';

export const choiceKey = ({ uniqueId, propsId }: ItemRecord) => uniqueId ?? propsId;

/** The items chosen to be taken apart, by `choiceKey`: single pieces of equipment, and whole stacks of gems. */
export type Choice = Map<ReturnType<typeof choiceKey>, ItemRecord>;

const CURRENCIES: number[] = [COST_TYPE.COIN, COST_TYPE.MONEY, COST_TYPE.INSURANCE];

function ruleOf(entry: ItemRecord): DecomposeInfo | undefined {
  if (isEquip(entry)) return analysesEquipConfig.getEquipDecomposeByID(MathUtil.dec2hex(entry.itemId));
  const gem = gemLevelOf(entry.propsId ?? 0);
  return gem && analysesEquipConfig.getGemDecomposeByLevel(gem.level);
}

/** The materials that the player gets when he takes the entries apart, sorted by id, and what it costs him. */
export function yieldOf(entries: readonly ItemRecord[]): { outputs: PropRecord[]; costs: CurrencyMap } {
  const counts: Record<string, number> = {};
  const costs: CurrencyMap = {};
  for (const entry of entries) {
    const rule = ruleOf(entry);
    if (!rule) continue;
    const times = entry.propsCount ?? 1;
    for (const { propID, propCount } of rule.arrDecomposeProps)
      counts[propID] = (counts[propID] ?? 0) + propCount * times;
    if (CURRENCIES.includes(rule.type)) costs[rule.type] = (costs[rule.type] ?? 0) + rule.cost * times;
  }
  const outputs = Object.entries(counts).map(([propID, count]) => propRecord(propID, count));
  return { outputs: outputs.sort((one, other) => one.propsId - other.propsId), costs };
}
