/*
 * Gives the tower's award rows the shared row layout unchanged.
 */
import { awardRowPrefab } from '../base/rows/look';
import { MagicAwardListItem } from './MagicAwardListItem';

export default awardRowPrefab(MagicAwardListItem);
