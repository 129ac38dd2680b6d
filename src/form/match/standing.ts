/** How the player stands in the arena, and which of his cards it admits. */
import { analysesConfig } from '../../config/analysesConfig';
import { analysesMatchConfig } from '../../config/analysesMatchConfig';
import { roleServerData } from '../../data/roleServerData';
import { MODEL_TYPE, ROLE_BASE_ID } from '../../define';
import type { CardData } from '../../protocols/records';
import { type CardEntry, cardChoices, cardInfoOf, mayFight, padGrid } from '../base/cardChoices';
import type { ItemRecord } from '../base/items';
import { BAG_COLUMNS } from '../team/DeckPicker';
import type { Hours } from '../team/queue';

/** Eight foods and eight mice. */
export const DECK_SIZE = 16;
const LEAST_CELLS = 28;

/** From eight to ten, unless the content names hours of its own. */
export function arenaHours(): Hours {
  const { match_opens: startData = '08:00:00', match_closes: endData = '22:00:00' } = analysesConfig.distLabels;
  return { startData, endData };
}

export const pvpPoints = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.PVP_POINT);
export const pvpLevel = () => analysesMatchConfig.getRolePvpLevelByPoint(pvpPoints());

export const isFood = (card: CardData) => cardInfoOf(card)?.modelType === MODEL_TYPE.CARD;
export const isMouse = (card: CardData) => cardInfoOf(card)?.modelType === MODEL_TYPE.ENEMY;

/** The foods, and then the mice. */
export function admittedCards(): CardEntry[] {
  const level = pvpLevel();
  const cards = cardChoices((card) => {
    const needed = cardInfoOf(card)?.pvpLevel ?? 0;
    return needed > 0 && needed <= level && mayFight(card);
  }).map((card) => ({ ...card, bind: 0 }));
  return [...cards.filter(isFood), ...cards.filter(isMouse)];
}

/** What the bag holds, and the rest of a row beyond it. */
export function bagCells(cards: readonly CardEntry[], capacity: number): ItemRecord[] {
  const rows = Math.floor(Math.max(LEAST_CELLS, Math.min(cards.length, capacity)) / BAG_COLUMNS) + 1;
  return padGrid(cards, rows * BAG_COLUMNS, capacity);
}
