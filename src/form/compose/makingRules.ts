/** How many cards can be made at once, and what that costs. */
import type { CardComposeRule } from '../../config/records/card';
import type { CurrencyMap, SpiceInfo } from '../../config/records/prop';
import { COST_TYPE } from '../../define';
import type { Held } from './upgradeRules';

const { COIN } = COST_TYPE;

type Rule = Pick<CardComposeRule, 'formulaID' | 'arrMaterialInfoList' | 'distCostCurrency'>;

/** The formula and the materials. Some operators' cards need no formula. */
const needsOf = ({ formulaID, arrMaterialInfoList }: Rule) =>
  formulaID ? [{ propID: formulaID, propCount: 1 }, ...arrMaterialInfoList] : arrMaterialInfoList;

/** The formula or the first material of which the player has none at all. */
export const firstMissing = (rule: Rule, held: Held): string | undefined =>
  needsOf(rule).find(({ propID }) => held(propID) <= 0)?.propID;

/** The formula or the first material of which the player has too little for one card. */
export const firstShort = (rule: Rule, held: Held): string | undefined =>
  needsOf(rule).find(({ propID, propCount }) => held(propID) < propCount)?.propID;

/** Whether the player has all that one card needs. */
export const canMake = (rule: Rule, held: Held): boolean => firstShort(rule, held) === undefined;

/** Whether the player has enough of this spice. If not, the spice has no effect on the cost or the number of cards. */
export const isEnough = (spice: SpiceInfo, held: Held): boolean => held(spice.propID) >= spice.propCount;

export const bestSpice = (spices: readonly SpiceInfo[], held: Held): SpiceInfo | undefined =>
  spices.filter((spice) => isEnough(spice, held)).sort((a, b) => b.level - a.level)[0];

/** The most cards that can be made at once. */
export function makingBound(rule: Rule, spice: SpiceInfo | undefined, freeCells: number, held: Held): number {
  const needed = [...needsOf(rule)];
  if (spice && isEnough(spice, held)) needed.push(spice);
  const lasting = needed.map(({ propID, propCount }) => Math.floor(held(propID) / Math.max(1, propCount)));
  return Math.max(0, Math.min(freeCells, ...lasting));
}

/** What `count` cards cost, by currency. Only coins have a discount. */
export function makingCosts(prices: readonly CurrencyMap[], count: number, discount: number): CurrencyMap {
  const costs: CurrencyMap = {};
  for (const [currency, amount] of prices.flatMap((price) => Object.entries(price)))
    costs[Number(currency)] = (costs[Number(currency)] ?? 0) + Math.abs(amount) * count;
  if (discount > 0 && costs[COIN]) costs[COIN] = Math.floor(costs[COIN] * discount);
  return costs;
}
