/*
 * Puts the places that samplePlaces makes from GROUPS on a light background; RowsPage fills them.
 */
import { PAGE, section } from '../components/kit';
import { prefab } from '../engine';
import { GROUPS, RowsPage } from './RowsPage';
import { samplePlaces } from './samples';

export default prefab(RowsPage, PAGE, (ui) => [
  section(ui, { size: [1570, 690], light: true }),
  ui.node('samplesNode', {}, samplePlaces(ui, GROUPS)),
]);
