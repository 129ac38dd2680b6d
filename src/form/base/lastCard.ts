/** Some stages can't be won without a certain card. So players are asked before they give away their last one. */
import { cardServerData } from '../../data/cardServerData';
import type { CardData } from '../../protocols/records';
import { cardInfoOf, mayFight } from './cardChoices';

/** All forms of a food count as one kind. */
const cardKindOf = (card: CardData): number => cardInfoOf(card)?.baseCardId ?? card.cardId;

/** Whether this is the player's last card of its kind. Cards that expire, and others that he `gives`, don't count. */
export function isLastOne(card: CardData, gives: readonly CardData[] = []): boolean {
  const kind = cardKindOf(card);
  const gone = new Set([card, ...gives].map(({ uniqueId }) => uniqueId));
  const stays = (other: CardData) => other.expiredTime === 0 && !gone.has(other.uniqueId) && cardKindOf(other) === kind;
  return mayFight(card) && ![...cardServerData.getCardDataList().values()].some(stays);
}
