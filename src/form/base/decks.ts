/**
 * Servers keep a deck as the unique ids of its cards. These say nothing any more once a card was used up for a better
 * one, sold or has expired, so the device remembers what it was: another card of its kind then takes the place.
 */
import { local } from '../../core/local';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import type { CardData } from '../../protocols/records';
import { familyOf } from './cardChoices';

const STORED_AS = 'deckCards';
/** More than all decks of a few players. */
const MOST_STORED = 300;

type Remembered = [uniqueId: string, cardId: number];

const storedCards = () => new Map(local.getGlobalData<Remembered[]>(STORED_AS));

/** For every deck that is saved. */
export function rememberDeck(uniqueIds: readonly string[]): void {
  const known = storedCards();
  for (const uniqueId of uniqueIds) {
    const cardId = cardServerData.getKnownCardId(uniqueId) ?? known.get(uniqueId);
    // The latest stand last.
    known.delete(uniqueId);
    if (cardId !== undefined) known.set(uniqueId, cardId);
  }
  local.setGlobalData(STORED_AS, [...known].slice(-MOST_STORED));
}

/**
 * The cards of a saved deck, by their places, among those that are on offer: each card itself, or else one of its kind.
 * None is taken twice.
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
