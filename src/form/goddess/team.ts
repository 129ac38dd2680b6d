/** The nine cards that fight in the ruins. */
import { fillSlots } from '../../components/base';
import { cardServerData } from '../../data/cardServerData';
import { type ItemRecord, padList } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { DATA_TYPE, MAX_LIMIT, ROLE_BASE_ID } from '../../define';
import type { Node } from '../../engine';
import type { GoddessCardData } from '../../protocols/records';
import { CardGrid } from '../base/CardGrid';

/** The number of cards in the team. `setTradeFlag` is a card's place: from this number on, the card is in the offer. */
export const TEAM_SIZE: number = MAX_LIMIT.MAX_GODDESS_CARD_COUNT;

const teamCount = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.GODDESS_SELECT_INDEX);
export const isTeamFull = (): boolean => teamCount() >= TEAM_SIZE;

const cardRecord = (card: GoddessCardData): ItemRecord => ({ ...card, dataType: DATA_TYPE.CARD });

/** Shows the cards; further cells stay empty. A tap calls `onPick`, or explains the card if there is no `onPick`. */
export function showCards(
  slots: Node,
  cards: readonly GoddessCardData[],
  onPick?: (place: number) => void,
): Promise<CardGrid[]> {
  const records = padList(cards.map(cardRecord), slots.children.length);
  return fillSlots(slots, CardGrid, records, {
    onMake: (cell, place) => onPick && cell.addGridEvent(() => onPick(place)),
  });
}

export const teamCards = (): GoddessCardData[] =>
  cardServerData.getGoddessCardDataList(teamCount()).sort((a, b) => a.setTradeFlag - b.setTradeFlag);
