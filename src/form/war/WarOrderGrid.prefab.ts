/*
 * Lays out one row of the war order list, with the goal, the free awards and the paid awards from
 * left to right.
 */
import { HEADING, label, picture, seal } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { WarOrderGrid } from './WarOrderGrid';

/**
 * With the gap of 2 that `WarOrderForm` sets, five rows fill its list exactly: 5 × 88 + 4 × 2 =
 * 448.
 */
export default prefab(WarOrderGrid, { size: [740, 88], sprite: picture('section') }, (ui) => [
  ui.plain({ sprite: picture('row_ready'), size: [306, 88], at: [217, 0] }),
  label(ui, 'descLabel', { ...HEADING, maxWidth: 220, at: [-250, 0] }),
  itemPlaces(ui, 'freeGridNode', 2, { at: [-34, 0] }),
  itemPlaces(ui, 'awardGridNode', 3, { at: [217, 0] }),
  ui.node('lockNode', { sprite: 'image/icon/lock', scale: 0.7, at: [348, 18] }),
  seal(ui, 'freeReceivedNode', '已领取', { at: [-34, 0] }),
  seal(ui, 'awardReceivedNode', '已领取', { at: [217, 0] }),
  ui.node('freeDotNode', { sprite: picture('lamp_red'), at: [48, 28] }),
  ui.node('awardDotNode', { sprite: picture('lamp_red'), at: [352, 28] }),
]);
