/*
 * Builds the arena award's row from the shared award row.
 */
import { awardRowPrefab } from '../base/rows/look';
import { MatchAwardListItem } from './MatchAwardListItem';

export default awardRowPrefab(MatchAwardListItem);
