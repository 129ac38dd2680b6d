/** A run of the challenge, without a screen: its next stage, and the cards that go into it. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import type { ItemRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import {
  CHALLENGE_INIT_CARD_COUNT,
  CHAPTER_ID,
  DIST_CHALLENGE_RESET_LIST,
  DIST_COST_TYPE_NAME,
  MAP_TYPE,
  ROLE_BASE_ID,
} from '../../define';
import type { Price } from '../../dialog/message';
import type { BattleSelectCardData, CardData } from '../../protocols/records';
import { battleSlots } from '../base/bagRoom';
import { cardCapacity, cardEntry, cardInfoOf, padGrid } from '../base/cardChoices';
import { getBattleCardList } from '../battle/hud/deckRules';

export const LAST_STAGE = 20;
export const SLOTS = 24;
export const BAG_COLUMNS = 4;
const FEWEST_SLOTS = 12;
const FEWEST_BAG_CELLS = 28;

export const stagesPassed = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.CHALLENGE_INDEX);
export const monthsBest = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.CHALLENGE_MAX_INDEX);

export const nextStage = () =>
  analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.CHALLENGE, CHAPTER_ID.CHALLENGE, stagesPassed() + 1);

const openSlotCount = () => Math.max(FEWEST_SLOTS, battleSlots());

/** A run has more slots than a new player owns, so that the next one he opens may not be seen here. Null if it will be. */
export function questionBeforeSlot(): string | null {
  const missing = FEWEST_SLOTS + 1 - battleSlots();
  return missing > 1 ? `无尽挑战先送到${FEWEST_SLOTS}格，你再开${missing}格，这里才会多一格。现在开一格吗？` : null;
}

/** The cards in the open slots, from these unique ids. Null if the slot is empty or the player has lost its card. */
export const slotsOf = (uniqueIds: readonly string[]): (CardData | null)[] =>
  Array.from({ length: openSlotCount() }, (_, i) => {
    const card = cardServerData.getCardDataByUID(uniqueIds[i] ?? '');
    return card ? { ...cardEntry(card), bind: 0 } : null;
  });

/** The cells of the bag: the best card of each family, the most stars first, filled up to whole rows. */
export function bagCells(): ItemRecord[] {
  const cards = getBattleCardList().sort((a, b) => b.level - a.level || a.cardId - b.cardId);
  const capacity = cardCapacity();
  const rows = Math.ceil(Math.max(FEWEST_BAG_CELLS, Math.min(cards.length, capacity)) / BAG_COLUMNS);
  return padGrid(cards, rows * BAG_COLUMNS, capacity);
}

/**
 * Adds the cards in `hand` to the run. They come first, in the order of their slots. At the start of a new run, every
 * card gets its full number of uses again.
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

/** Stores the hand, and how often each card can still be placed, where the battle reads them. */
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

/** The question and the price of the next reset. Null if no resets are left. */
export function resetDeal(): { question: string; price: Price } | null {
  const resets = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.CHALLENGE_RESET_COUNT);
  const price = DIST_CHALLENGE_RESET_LIST[resets];
  if (!price) return null;
  const sum = MathUtil.formatMoney(price.costValue) + DIST_COST_TYPE_NAME[price.costType];
  return { question: `第${resets + 1}次重置无尽进度花费${sum}, 所有选择卡牌也会被清空`, price };
}
