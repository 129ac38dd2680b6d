/*
 * Lays out a row with a single line of text, narrower than the row.
 */
import { LEFT, label } from '../../components/kit';
import { prefab } from '../../engine';
import { LuckyAwardListItem } from './LuckyAwardListItem';

export default prefab(LuckyAwardListItem, { size: [440, 30] }, (ui) => [
  label(ui, 'awardDescLabel', { ...LEFT, maxWidth: 420, at: [-212, 0] }),
]);
