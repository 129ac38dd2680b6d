/*
 * Takes the shared award row and adds a label for the ranking's date.
 */
import { LEFT, label, NOTE } from '../../components/kit';
import { awardRowPrefab } from '../base/rows/look';
import { RankAwardListItem } from './RankAwardListItem';

export default awardRowPrefab(RankAwardListItem, undefined, (ui) => [
  label(ui, 'dateLabel', { ...NOTE, ...LEFT, at: [-140, 0] }),
]);
