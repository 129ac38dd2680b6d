import { FONT } from '../../components/kit';
import { BaseComboListItem } from '../../components/menu';
import { prefab } from '../../engine';

/** A row in the open list of a combo box, which has a dark plate. */
export default prefab(BaseComboListItem, { size: [200, 34] }, (ui) => [
  ui.node('comboBoxStatusNode', { sprite: {}, at: [-78, 0], scale: 0.6 }),
  ui.label('comboBoxNameLabel', { fontSize: FONT.note, bold: true }),
]);
