import { awardRowPrefab } from '../base/rows/looks';
import { DailyMonthAwardListItem } from './DailyMonthAwardListItem';

export default awardRowPrefab(DailyMonthAwardListItem, (ui) => [
  ui.sprite('cardSprite', { size: [80, 60], at: [-200, 0] }),
]);
