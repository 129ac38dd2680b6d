import { LEFT, label, NOTE } from '../../components/kit';
import { awardRowPrefab } from '../base/rows/look';
import { RankAwardListItem } from './RankAwardListItem';

export default awardRowPrefab(RankAwardListItem, (ui) => [
  label(ui, 'dateLabel', { ...NOTE, ...LEFT, maxWidth: 300, at: [-422, -25] }),
]);
