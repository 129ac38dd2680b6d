/*
 * Adds the card's picture to the shared award row, left of the middle.
 */
import { awardRowPrefab } from '../base/rows/look';
import { DailyMonthAwardListItem } from './DailyMonthAwardListItem';

export default awardRowPrefab(DailyMonthAwardListItem, (ui) => [
  ui.sprite('cardSprite', { size: [80, 60], at: [-200, 0] }),
]);
