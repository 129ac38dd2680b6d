/** Some stages cannot be won without one card, so nobody gives his last one of a kind away by mistake. */
import { cardServerData } from '../../data/cardServerData';
import { guideData } from '../../data/guide';
import { FormPath } from '../../define/constant';
import type { CardData } from '../../protocols/records';
import { askBeforeLoss } from '../tips/ask';
import { slideTips } from '../tips/slideTips';
import { cardInfoOf, mayFight } from './cardChoices';

/** All forms of a food count as one kind. */
export const cardKindOf = (card: CardData): number => cardInfoOf(card)?.baseCardId ?? card.cardId;

/** Whether none of its kind stays with the player once this card has gone, and with it all that he `gives` anyway. */
export function isLastOne(card: CardData, gives: readonly CardData[] = []): boolean {
  const kind = cardKindOf(card);
  const gone = new Set([card, ...gives].map(({ uniqueId }) => uniqueId));
  const stays = (other: CardData) => other.expiredTime === 0 && !gone.has(other.uniqueId) && cardKindOf(other) === kind;
  return mayFight(card) && ![...cardServerData.getCardDataList().values()].some(stays);
}

/** Asks before a last one goes. Until there is a shop where he could buy another, he has to keep it. */
export function partWithLastOne(question: string, part: () => unknown): unknown {
  if (guideData.isFormOpen(FormPath.SHOP_FROM)) return askBeforeLoss(question, part);
  return slideTips.addTips('只剩它了，先留着吧：等商城开张，才能再买到');
}
