import { cells, HEADING, LEFT, label, listRow, NOTE } from '../../components/kit';
import { prefab } from '../../engine';
import { ATTR_SIZE } from '../base/AttrGrid';
import { EquipAttrListItem } from './EquipAttrListItem';

const SLOTS = 4;

export default prefab(EquipAttrListItem, { size: [896, 92] }, (ui) => [
  listRow(ui, 892),
  label(ui, 'attrNameLabel', { ...HEADING, ...LEFT, maxWidth: 290, at: [-426, 16] }),
  label(ui, 'attrDescLabel', { ...LEFT, maxWidth: 290, at: [-426, -16] }),
  ui.slots('attrNode', SLOTS, { size: ATTR_SIZE, row: 58, at: [-12, 0] }),
  cells(ui, 'equipNode', SLOTS, { at: [278, 0] }),
  label(ui, 'equipDescLabel', { ...NOTE, ...LEFT, fontSize: 18, at: [124, 0] }),
]);
