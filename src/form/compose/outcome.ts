/** What becomes of cards that are being raised. The server tells it by messages, which may come later than its reply. */
import { cardServerData } from '../../data/cardServerData';
import { roleValue } from '../../data/roleServerData';
import { GAME_CODE } from '../../define';
import { changeOf, untilTold } from '../../dialog/untilTold';
import { logicClient } from '../../net/LogicClient';
import type { CardEntry } from '../base/cardChoices';
import { heldCard } from './cells';

/** Tells later whether the server has sent each of the cards again, or has taken it away. */
export const changeOfCards = (cards: readonly CardEntry[]) =>
  changeOf(...cards.map((card) => () => cardServerData.getCardDataByUID(card.uniqueId)));

export interface Upgrade {
  card: CardEntry;
  materials: readonly CardEntry[];
  /** The numbers of the props, 0 for none. */
  clover: number;
  charm: number;
  /** The currency that is paid for a better chance; 0 for none. */
  costType: number;
}

/** Raises a card's star, and waits until the player has been told what this has used up. */
export function upgradeCard({ card, materials, clover, charm, costType }: Upgrade) {
  const isRaised = changeOfCards([card]);
  // Who has paid for the chance keeps the materials. The next try may have another price.
  const isPaid = costType ? changeOf(() => roleValue(costType)) : changeOfCards(materials);
  const ids = materials.map(({ uniqueId }) => uniqueId);
  return untilTold(
    logicClient.ApiCardUpgrade(card.uniqueId, ids, clover, costType, charm),
    ({ upgradeStatus }) => (upgradeStatus === GAME_CODE.FAILED || isRaised()) && isPaid(),
  );
}

/** Whether a try has worked. A reply need not say so: then the card itself tells. It may have a new id by now. */
export function hasWon(status: number | undefined, before: CardEntry): boolean {
  if (status !== undefined) return status === GAME_CODE.SUCCESS;
  const card = heldCard(before.uniqueId);
  return !card || card.level > before.level || card.cardId !== before.cardId;
}
