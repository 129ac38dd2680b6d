/*
 * Lays out a prize cell: the prop at the left, and beside it the number of copies above the odds.
 */
import { HEADING, LEFT, label, NOTE, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { TreasureGrid } from './TreasureGrid';

export default prefab(TreasureGrid, { size: [168, 92], sprite: picture('section_light') }, (ui) => [
  ui.node('propNode', { at: [-38, 0] }),
  label(ui, 'awardCountLabel', { ...HEADING, ...LEFT, maxWidth: 70, at: [6, 14] }),
  label(ui, 'probabilityLabel', { ...NOTE, ...LEFT, maxWidth: 70, at: [6, -14] }),
]);
