/*
 * Lays out the table of recalled players: a head row above a scroll list.
 */
import { text } from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { HEAD, tableHead } from '../base/rows/look';
import { COLUMNS, RECALL_PANEL } from './look';
import { RecallRoleListItem } from './RecallRoleListItem';

const HINT = '分享自己的游戏ID给你的好友,对方在厨灶守城回归中绑定即可。';

/**
 * The keys of COLUMNS are the head texts and its values their x. The list spans y from -256, the
 * panel's lower edge, to 210, just below the head.
 */
export default prefab(RecallRoleListItem, RECALL_PANEL, (ui) => [
  tableHead(
    ui,
    852,
    [0, 234],
    Object.entries(COLUMNS).map(([head, x]) => text(ui, head, { ...HEAD, at: [x, 0] })),
  ),
  ui.scrollList('roleScrollViewNode', { size: [856, 466], at: [0, -23], with: [quiet('table', HINT, HINT)] }),
]);
