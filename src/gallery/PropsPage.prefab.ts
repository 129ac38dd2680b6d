/*
 * Lays out 84 slots in six rows of 14, each with an empty label below it, into which PropsPage
 * writes the item's name.
 */
import { NOTE, PAGE, section, text } from '../components/kit';
import { prefab } from '../engine';
import { PropsPage } from './PropsPage';

export default prefab(PropsPage, PAGE, (ui) => [
  section(ui, { size: [1570, 690], light: true }),
  ui.slots('slotsNode', 84, { size: [72, 72], stepX: 110, stepY: 110, columns: 14, at: [0, 12] }, () => [
    text(ui, '', { ...NOTE, maxWidth: 104, at: [0, -50] }),
  ]),
]);
