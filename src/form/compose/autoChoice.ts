/** Which card the automatic upgrade raises next, and with what. */
import type { CardData } from '../../protocols/records';
import type { Recipe } from './autoSettings';
import { type CharmRule, type Held, isBound } from './upgradeRules';

type Card = Pick<CardData, 'level' | 'bind'>;

/** What the search needs to know besides the cards. */
export interface Pantry<C> {
  held: Held;
  fireCost(card: C): number;
  clover(level: number, bind: number): string | undefined;
  charmRule(star: number): CharmRule | null | undefined;
}

export interface Step<C> {
  main: C;
  materials: C[];
  cloverID: string | null;
  charmID: string | null;
  charmCount: number;
}

const LOW_STARS = [0, 1, 2];

/**
 * Finds the next card to upgrade: of the highest star with a recipe, the card that costs most fire. If there is none,
 * returns the reason, which may be ''. The search ends if clovers or charms are missing; if materials are missing, it
 * goes on with lower stars.
 */
export function findUpgradeCardData<C extends Card>(
  cards: readonly C[],
  recipes: readonly Recipe[],
  anyBelow3: boolean,
  pantry: Pantry<C>,
): Step<C> | string {
  const buckets: Record<number, C[]> = {};
  for (const card of cards) {
    buckets[card.level] ??= [];
    buckets[card.level]!.push(card);
  }
  let reason = '';
  for (const recipe of [...recipes].sort((a, b) => b.star - a.star)) {
    reason = '';
    const main = buckets[recipe.star]?.sort((a, b) => pantry.fireCost(a) - pantry.fireCost(b)).pop();
    if (!main) continue;
    const aids = findAids(main, recipe, pantry);
    if (typeof aids === 'string') return aids;

    const materials = buckets[recipe.materialLevel] ?? [];
    const mayTakeAny = anyBelow3 && !materials.length && LOW_STARS.includes(main.level);
    const other = mayTakeAny && LOW_STARS.flatMap((star) => buckets[star] ?? [])[0];
    if (other) return { main, materials: [other], ...aids };
    if (materials.length >= recipe.materialCount)
      return { main, materials: materials.slice(0, recipe.materialCount), ...aids };
    reason = `${recipe.materialLevel}星副卡不足`;
  }
  return reason;
}

/** All cards that a run may use up. */
export function possibleMaterials<C extends Card>(
  cards: readonly C[],
  recipes: readonly Recipe[],
  anyBelow3: boolean,
): C[] {
  const stars = [...recipes.map(({ materialLevel }) => materialLevel), ...(anyBelow3 ? LOW_STARS : [])];
  return cards.filter(({ level }) => stars.includes(level));
}

function findAids<C extends Card>(
  main: C,
  { assistantLevel, protect }: Recipe,
  { held, clover, charmRule }: Pantry<C>,
) {
  const cloverID = (assistantLevel > 0 && clover(assistantLevel, main.bind)) || null;
  if (assistantLevel > 0 && !(cloverID && held(cloverID) > 0)) return `${assistantLevel}级四叶草不足`;
  const rule = protect > 0 ? charmRule(main.level) : null;
  if (!rule?.protectPropCount) return { cloverID, charmID: null, charmCount: 0 };
  const charmID = isBound(main) ? rule.protectBindID : rule.protectPropID;
  return held(charmID) < rule.protectPropCount
    ? '保级符不足'
    : { cloverID, charmID, charmCount: rule.protectPropCount };
}
