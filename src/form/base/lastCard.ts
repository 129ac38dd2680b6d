/** Some stages can't be won without a certain card. This keeps players from giving away their last one by mistake. */
import { cardServerData } from '../../data/cardServerData';
import { guideData } from '../../data/guide';
import { FormPath } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { slideTips } from '../../dialog/slideTips';
import type { CardData } from '../../protocols/records';
import { cardInfoOf, mayFight } from './cardChoices';

/** All forms of a food count as one kind. */
export const cardKindOf = (card: CardData): number => cardInfoOf(card)?.baseCardId ?? card.cardId;

/** Whether this is the player's last card of its kind. Cards that expire, and others that he `gives`, don't count. */
export function isLastOne(card: CardData, gives: readonly CardData[] = []): boolean {
  const kind = cardKindOf(card);
  const gone = new Set([card, ...gives].map(({ uniqueId }) => uniqueId));
  const stays = (other: CardData) => other.expiredTime === 0 && !gone.has(other.uniqueId) && cardKindOf(other) === kind;
  return mayFight(card) && ![...cardServerData.getCardDataList().values()].some(stays);
}

/**
 * Asks the player before he gives away his last card of a kind. While the shop is locked he couldn't buy another one,
 * so he has to keep it.
 */
export function partWithLastOne(question: string, part: () => unknown): unknown {
  if (guideData.isFormOpen(FormPath.SHOP_FROM)) return askBeforeLoss(question, part);
  return slideTips.addTips('只剩它了，先留着吧：等商城开张，才能再买到');
}
