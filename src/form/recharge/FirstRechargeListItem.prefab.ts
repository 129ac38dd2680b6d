/*
 * Adds a day picture, left of centre, to the shared award row.
 */
import { awardRowPrefab } from '../base/rows/look';
import { FirstRechargeListItem } from './FirstRechargeListItem';

export default awardRowPrefab(FirstRechargeListItem, (ui) => [
  ui.sprite('daySprite', { size: [126, 48], at: [-350, 0] }),
]);
