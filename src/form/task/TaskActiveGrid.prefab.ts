/*
 * Lays out a box on a bar: a reduced item with its goal in points below.
 */
import { label, NOTE } from '../../components/kit';
import { prefab } from '../../engine';
import { TaskActiveGrid } from './TaskActiveGrid';

export default prefab(TaskActiveGrid, { size: [56, 48] }, (ui) => [
  ui.node('propNode', { scale: 0.6 }),
  label(ui, 'goalLabel', { ...NOTE, bold: true, at: [0, -34] }),
]);
