/**
 * Servers save a deck as the unique ids of its cards. When a card was used up, sold or has expired, its id says nothing
 * any more. So the device remembers which kind of card it was, and another card of that kind takes its place.
 */
import { local } from '../../core/local';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import type { CardData } from '../../protocols/records';
import { familyOf } from './cardChoices';

const STORED_AS = 'deckCards';
/** Enough for all decks of a few players. */
const MOST_STORED = 300;

type Remembered = [uniqueId: string, cardId: number];

const storedCards = () => new Map(local.getGlobalData<Remembered[]>(STORED_AS));

/** Call this for every deck that is saved. */
export function rememberDeck(uniqueIds: readonly string[]): void {
  const known = storedCards();
  for (const uniqueId of uniqueIds) {
    const cardId = cardServerData.getKnownCardId(uniqueId) ?? known.get(uniqueId);
    // An id that is deleted and set again moves to the end of the map. If there are too many ids, the first ones are
    // dropped.
    known.delete(uniqueId);
    if (cardId !== undefined) known.set(uniqueId, cardId);
  }
  local.setGlobalData(STORED_AS, [...known].slice(-MOST_STORED));
}

/**
 * Finds the cards of a saved deck among `offered`: each card itself, or else another one of its kind. The result has
 * one entry for each place in the deck, and no card twice.
 */
export function recallDeck<Card extends CardData>(
  uniqueIds: readonly string[],
  offered: readonly Card[],
): (Card | undefined)[] {
  const free = new Set(offered);
  const take = (fits: (card: Card) => boolean) => {
    const card = [...free].find(fits);
    if (card) free.delete(card);
    return card;
  };
  const stored = storedCards();
  const isLike = (uniqueId: string) => {
    const cardId = cardServerData.getKnownCardId(uniqueId) ?? stored.get(uniqueId);
    return (card: Card) => cardId !== undefined && familyOf(card).includes(MathUtil.dec2hex(cardId));
  };
  const themselves = uniqueIds.map((uniqueId) => take((card) => card.uniqueId === uniqueId));
  return uniqueIds.map((uniqueId, place) => themselves[place] ?? take(isLike(uniqueId)));
}
