/*
 * Draws a switch as an empty box with the tick at the same place on top, so toggling `selectNode`
 * alone changes its look.
 */
import { label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { LimitGrid } from './LimitGrid';

export default prefab(LimitGrid, { size: [244, 56] }, (ui) => [
  ui.plain({ sprite: picture('check_off'), at: [-107, 0] }),
  ui.node('selectNode', { sprite: picture('check_on'), at: [-107, 0] }),
  label(ui, 'limitLabel', { anchor: [0, 0.5], at: [-76, 0] }),
]);
