/** The four-player stage of the day, and the cards that may go into it. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { weekDayOf } from '../../core/timeUtil';
import { cardServerData } from '../../data/cardServerData';
import type { ItemRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL, MODEL_TYPE } from '../../define';
import type { CardData } from '../../protocols/records';
import { type CardEntry, cardChoices, cardEntry, cardInfoOf, familyOf, mayFight, padGrid } from '../base/cardChoices';
import { BAG_COLUMNS, cardsIn, type Hand } from '../team/DeckPicker';

export const DECK_SIZE = 9;
export const TOO_FEW = '请至少选择9张卡牌';
const WINS_WITHOUT_CARD = 80;
const LEAST_CELLS = 24;

export const todaysStage = () =>
  analysesActivityConfig.getFourPassBattleInfoByWeek(weekDayOf(systemTimeMgr.systemTime));

export const dailyLimit = () =>
  DIST_MONTH_CARD_LEVEL[roleServerData.getMonthLevel()]?.fourPassCount ?? WINS_WITHOUT_CARD;

/** The best food of each family. */
export function getBattleCardList(): CardEntry[] {
  const isFood = (card: CardData) => mayFight(card) && cardInfoOf(card)?.modelType === MODEL_TYPE.CARD;
  const families = new Map(
    cardChoices(isFood)
      .map(familyOf)
      .map((family) => [family[0], family]),
  );
  const best = [...families.values()].map((ids) =>
    cardServerData.getBattleCardDataByIdList(ids, systemTimeMgr.systemTime),
  );
  return cardChoices((card) => best.includes(card)).map((card) => ({ ...card, bind: 0 }));
}

/** The cards of a saved deck, by place; undefined for a card that the player has lost. */
export const handOf = (uniqueIds: readonly string[]): Hand =>
  uniqueIds.map((uniqueId) => {
    const card = cardServerData.getCardDataByUID(uniqueId);
    return card && { ...cardEntry(card), bind: 0 };
  });

/** Stores the cards with which the next battle begins. */
export const takeAlong = (uniqueIds: readonly string[]): void =>
  cardServerData.setFourPassCardDataList(cardsIn(handOf(uniqueIds)));

/**
 * The cells of the bag, in whole rows. Cards with fewer stars than `limitStar` are taken out afterwards, so the last
 * row may be shorter.
 */
export function bagCells(cards: readonly CardEntry[], capacity: number, limitStar: number): ItemRecord[] {
  const rows = Math.ceil(Math.max(LEAST_CELLS, Math.min(cards.length, capacity)) / BAG_COLUMNS);
  return padGrid(cards, rows * BAG_COLUMNS, capacity).filter(({ level = limitStar }) => level >= limitStar);
}
