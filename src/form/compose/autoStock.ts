/** The cards and props that the automatic upgrade can use. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ItemRecord } from '../../data/items';
import { heldCount } from '../../data/items';
import { PROP_SUBTYPE } from '../../define';
import { SingleCardID } from '../../define/client';
import { type CardEntry, cardCapacity, cardChoices, cardInfoOf, padGrid } from '../base/cardChoices';
import type { Pantry } from './autoChoice';
import { isUpgradable, modelIDOf } from './lists';

const LEAST_CELLS = 24;

export const PANTRY: Pantry<CardEntry> = {
  held: heldCount,
  // A card without info costs 0, so findUpgradeCardData takes it last among cards of the same
  // star.
  fireCost: (card) => cardInfoOf(card)?.fireCost ?? 0,
  charmRule: (star) => analysesCardConfig.getCardUpgradeRuleByLevel(star),
  clover: (level, bind) =>
    Object.entries(analysesPropConfig.getAssistantInfos()).find(
      ([, info]) => info.level === level && info.bind === bind,
    )?.[0],
};

/**
 * topStar itself is included.
 */
export const candidatesOf = (bind: number, topStar: number): CardEntry[] =>
  cardChoices(
    (card) =>
      isUpgradable(card) &&
      card.bind === bind &&
      card.level <= topStar &&
      modelIDOf(card) !== SingleCardID.SINGLE_ZONG_ZI,
  );

/**
 * Pads the list with empty cells. With 10 candidates and a capacity of 100, cells is 24 and the
 * grid gets 4 * (12 + 1) = 52 cells; with 30 candidates it gets 4 * (15 + 1) = 64.
 */
export function candidateGrid(candidates: readonly CardEntry[]): ItemRecord[] {
  const capacity = cardCapacity();
  const cells = Math.max(LEAST_CELLS, Math.min(candidates.length, capacity));
  // The outer maximum keeps the length from falling below the number of candidates when they far
  // exceed the capacity.
  return padGrid(candidates, Math.max(candidates.length, 4 * (Math.floor(cells / 2) + 1)), capacity);
}

/**
 * A clover without assistant info matches no bind value and is left out.
 */
export const cloversOf = (bind: number) =>
  analysesPropConfig
    .getPropInfoBySubType(PROP_SUBTYPE.CLOVER)
    .filter(({ propID }) => analysesPropConfig.getAssistantInfoByID(propID)?.bind === bind);
