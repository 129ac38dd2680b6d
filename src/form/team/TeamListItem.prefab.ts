/*
 * Builds the row of a team: the shared role row, with a count and a join button at its right end.
 */
import { button, COLOR, label, row } from '../../components/kit';
import { roleRowPrefab } from '../base/rows/look';
import { TeamListItem } from './TeamListItem';

export default roleRowPrefab(TeamListItem, 508, (ui) => [
  row(ui, { anchor: [1, 0.5], at: [242, 0] }, [
    label(ui, 'countLabel', { bold: true, color: COLOR.rim }),
    button(ui, 'joinBtn', { text: '加入', kind: 'secondary', look: 's', width: 84 }),
  ]),
]);
