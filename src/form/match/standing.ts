/** The player's arena points and level, and the cards that he may use in the arena. */
import { analysesConfig } from '../../config/analysesConfig';
import { analysesMatchConfig } from '../../config/analysesMatchConfig';
import type { Hours } from '../../core/hours';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { isExpiredAt } from '../../data/cardServerData';
import { type ItemRecord, padList } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { MODEL_TYPE, ROLE_BASE_ID } from '../../define';
import type { CardData } from '../../protocols/records';
import { type CardEntry, cardChoices, cardInfoOf, mayFight } from '../base/cardChoices';
import { BAG_COLUMNS } from '../team/DeckPicker';

/** The number of cards in a deck: eight foods and eight mice. */
export const DECK_SIZE = 16;
const LEAST_CELLS = 28;

/** When the arena is open: from 8:00 to 22:00, unless the game's tables name other hours. */
export function arenaHours(): Hours {
  const { match_opens: startData = '08:00:00', match_closes: endData = '22:00:00' } = analysesConfig.distLabels;
  return { startData, endData };
}

export const pvpPoints = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.PVP_POINT);
export const pvpLevel = () => analysesMatchConfig.getRolePvpLevelByPoint(pvpPoints());

export const isFood = (card: CardData) => cardInfoOf(card)?.modelType === MODEL_TYPE.CARD;
export const isMouse = (card: CardData) => cardInfoOf(card)?.modelType === MODEL_TYPE.ENEMY;

/** The player's cards that his arena level allows, first foods and then mice. A lent card ends with its time. */
export function admittedCards(): CardEntry[] {
  const level = pvpLevel();
  const cards = cardChoices((card) => {
    const needed = cardInfoOf(card)?.pvpLevel ?? 0;
    return needed > 0 && needed <= level && mayFight(card) && !isExpiredAt(systemTimeMgr.systemTime, card);
  }).map((card) => ({ ...card, bind: 0 }));
  return [...cards.filter(isFood), ...cards.filter(isMouse)];
}

/** Whole rows of cells: all cards, also those for which the bag has no cell, and then at least one free cell. */
export const bagCells = (cards: readonly CardEntry[]): ItemRecord[] =>
  padList(cards, Math.max(LEAST_CELLS, cards.length) + 1, BAG_COLUMNS);
