import { COLOR, label, text } from '../../components/kit';
import { prefab } from '../../engine';
import { HEAD, tableHead } from '../base/rows/looks';
import { COLUMNS, RECALL_PANEL } from './looks';
import { RecallRoleListItem } from './RecallRoleListItem';

export default prefab(RecallRoleListItem, RECALL_PANEL, (ui) => [
  tableHead(
    ui,
    852,
    [0, 234],
    Object.entries(COLUMNS).map(([head, x]) => text(ui, head, { ...HEAD, at: [x, 0] })),
  ),
  ui.scrollList('roleScrollViewNode', { size: [856, 466], at: [0, -23] }),
  label(ui, 'hintLabel', { fontSize: 20, color: COLOR.muted }),
]);
