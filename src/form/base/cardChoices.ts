/** Lists from which the player picks among his own cards. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import { emptySlot, type ItemRecord, lockedSlot } from '../../data/items';
import { DATA_TYPE, GRID_TYPE } from '../../define';
import { BATTLE_LIMIT_CARD_ID } from '../../define/client';
import type { CardData } from '../../protocols/records';
import { roomFor } from './bagRoom';

export type CardEntry = CardData & { dataType: DATA_TYPE };

export const cardEntry = (card: CardData): CardEntry => ({ ...card, dataType: DATA_TYPE.CARD });

export const cardInfoOf = ({ cardId }: CardData) => analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId));

/** Some cards, such as materials and keepsakes, can't be taken into a battle. */
export const mayFight = ({ cardId }: CardData) => !(MathUtil.dec2hex(cardId) in BATTLE_LIMIT_CARD_ID);

/** The ids of all forms that the card had or can take. */
export function familyOf(card: CardData): string[] {
  const baseCardID = MathUtil.dec2hex(cardInfoOf(card)?.baseCardId ?? 0);
  return analysesCardConfig.getCardTransferByID(baseCardID)?.arrTransCardIDList ?? [MathUtil.dec2hex(card.cardId)];
}

/** Copies of the owned cards that fit: the most stars first, and then by id. */
export const cardChoices = (fits: (card: CardData) => boolean): CardEntry[] =>
  [...cardServerData.getCardDataList().values()]
    .filter(fits)
    .map(cardEntry)
    .sort((a, b) => b.level - a.level || a.cardId - b.cardId);

/** How many cards the bag can hold. */
export const cardCapacity = (): number => roomFor(GRID_TYPE.CARD).capacity;

/** The first `length` cards, filled up with empty slots, and then a locked slot for each card beyond `capacity`. */
export const padGrid = (cards: readonly ItemRecord[], length: number, capacity: number): ItemRecord[] => [
  ...Array.from({ length }, (_, i) => cards[i] ?? emptySlot()),
  ...cards.slice(capacity).map(lockedSlot),
];
