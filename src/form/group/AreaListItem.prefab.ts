/*
 * Builds the cell for `AreaListItem`: a title and a highlight as large as the cell, which stays
 * hidden until the area is selected.
 */
import { COLOR, FONT, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { AreaListItem } from './AreaListItem';

export default prefab(AreaListItem, { size: [180, 50], blocker: true }, (ui) => [
  ui.node('selectStatusNode', { sprite: picture('submenu_on'), size: [180, 50], active: false }),
  ui.label('titleLabel', { fontSize: FONT.body, bold: true, color: COLOR.text }),
]);
