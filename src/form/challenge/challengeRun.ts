/** A run of the challenge, without a screen: its next stage, and the cards that go into it. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { cardServerData } from '../../data/cardServerData';
import { roleServerData } from '../../data/roleServerData';
import {
  CHALLENGE_INIT_CARD_COUNT,
  CHAPTER_ID,
  DIST_CHALLENGE_RESET_LIST,
  DIST_COST_TYPE_NAME,
  GRID_TYPE,
  MAP_TYPE,
  ROLE_BASE_ID,
} from '../../define';
import type { BattleSelectCardData, CardData } from '../../protocols/records';
import { cardCapacity, cardEntry, cardInfoOf, padGrid } from '../base/cardChoices';
import { recallDeck } from '../base/decks';
import type { ItemRecord } from '../base/items';
import { getBattleCardList } from '../battle/hud/deckRules';
import type { Price } from '../tips/message';

export const LAST_STAGE = 20;
export const SLOTS = 24;
export const BAG_COLUMNS = 4;
const FEWEST_SLOTS = { known: 12, unknown: 6 };
const FEWEST_BAG_CELLS = 28;

export const stagesPassed = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.CHALLENGE_INDEX);
export const monthsBest = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.CHALLENGE_MAX_INDEX);

export const nextStage = () =>
  analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.CHALLENGE, CHAPTER_ID.CHALLENGE, stagesPassed() + 1);

function openSlotCount(): number {
  const bought = activityServerData.getAwardData()?.battleGridCount;
  const limit = analysesConfig.getBagGridLimitInfo(GRID_TYPE.BATTLE);
  if (!limit || bought === undefined) return FEWEST_SLOTS.unknown;
  return Math.max(FEWEST_SLOTS.known, Math.min(limit.initCount + bought, limit.maxCount));
}

/** The open slots with the cards of these unique ids. One whose card is gone is empty. */
export const slotsOf = (uniqueIds: readonly string[]): (CardData | null)[] =>
  Array.from({ length: openSlotCount() }, (_, i) => {
    const card = cardServerData.getCardDataByUID(uniqueIds[i] ?? '');
    return card ? { ...cardEntry(card), bind: 0 } : null;
  });

/** The best card of every family, the most stars first, in whole rows. */
export function bagCells(): ItemRecord[] {
  const cards = getBattleCardList().sort((a, b) => b.level - a.level || a.cardId - b.cardId);
  const capacity = cardCapacity() ?? 0;
  const rows = Math.ceil(Math.max(FEWEST_BAG_CELLS, Math.min(cards.length, capacity)) / BAG_COLUMNS);
  return padGrid(cards, rows * BAG_COLUMNS, capacity);
}

/**
 * A card stays in the run as long as the player has it. One that is gone leaves its place, and the placements that it had
 * left, to another of its kind.
 */
export function withHeirs(selection: readonly BattleSelectCardData[]): BattleSelectCardData[] {
  const ids = selection.map(({ uniqueId }) => uniqueId);
  const held = ids.flatMap((uniqueId) => cardServerData.getCardDataByUID(uniqueId) ?? []);
  const others = getBattleCardList().filter(({ uniqueId }) => !ids.includes(uniqueId));
  const cards = recallDeck(ids, [...held, ...others]);
  return selection.map((entry, i) => ({ ...entry, uniqueId: cards[i]?.uniqueId ?? entry.uniqueId }));
}

/**
 * The selection with the cards that join it now, in the order of the slots: who has taken the place of a card that is gone
 * keeps it. A new run gives all of them their placements anew.
 */
export function withNewcomers(
  selection: readonly BattleSelectCardData[],
  hand: readonly CardData[],
  isNewRun: boolean,
): BattleSelectCardData[] {
  const known = new Map(selection.map((entry) => [entry.uniqueId, entry]));
  const uniqueIds = new Set([...hand.map(({ uniqueId }) => uniqueId), ...known.keys()]);
  const fresh = (uniqueId: string) => ({ uniqueId, cardCount: CHALLENGE_INIT_CARD_COUNT });
  return [...uniqueIds].map((uniqueId) => (!isNewRun && known.get(uniqueId)) || fresh(uniqueId));
}

/** The battle finds its hand, and what is left of each card, in the cache. */
export function handToBattle(hand: CardData[], selection: BattleSelectCardData[]): void {
  const byType: Record<number, CardData[]> = {};
  for (const card of hand) {
    const type = cardInfoOf(card)?.baseType ?? 0;
    byType[type] = [...(byType[type] ?? []), card];
  }
  cardServerData.setChallengePassCardDataList(hand);
  cardServerData.setBattleSelectCardDataList(selection);
  cardServerData.updateBattleCardDataType(byType);
}

/** Null when the resets are used up. */
export function resetDeal(): { question: string; price: Price } | null {
  const resets = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.CHALLENGE_RESET_COUNT);
  const price = DIST_CHALLENGE_RESET_LIST[resets];
  if (!price) return null;
  const sum = MathUtil.formatMoney(price.costValue) + DIST_COST_TYPE_NAME[price.costType];
  return { question: `第${resets + 1}次重置无尽进度花费${sum}, 所有选择卡牌也会被清空`, price };
}
