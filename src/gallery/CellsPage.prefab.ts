/*
 * Puts a place for each sample in `GROUPS` on a light panel, for `CellsPage` to fill.
 */
import { PAGE, section } from '../components/kit';
import { prefab } from '../engine';
import { CellsPage, GROUPS } from './CellsPage';
import { samplePlaces } from './samples';

export default prefab(CellsPage, PAGE, (ui) => [
  section(ui, { size: [1570, 690], light: true }),
  ui.node('samplesNode', {}, samplePlaces(ui, GROUPS)),
]);
