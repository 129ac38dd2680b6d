/*
 * Lays out one row of the table of recalled players, with its x positions taken from COLUMNS so
 * that they line up with the table head.
 */
import { button, COLOR, HEADING, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { COLUMNS } from './look';
import { RecallRoleListGrid } from './RecallRoleListGrid';

/**
 * statusLabel and inviteBtn share one column, and updateItem lets just one of them be seen.
 */
export default prefab(RecallRoleListGrid, { size: [856, 76], sprite: picture('section') }, (ui) => [
  label(ui, 'roleNameLabel', { ...HEADING, maxWidth: 170, at: [COLUMNS.角色名, 0] }),
  label(ui, 'uinLabel', { at: [COLUMNS.游戏ID, 0] }),
  label(ui, 'dateLabel', { at: [COLUMNS.绑定时间, 0] }),
  label(ui, 'teamCountLabel', { ...HEADING, at: [COLUMNS.组队次数, 0] }),
  label(ui, 'statusLabel', { color: COLOR.muted, at: [COLUMNS.操作, 0] }),
  button(ui, 'inviteBtn', { text: '邀请', kind: 'secondary', look: 's', at: [COLUMNS.操作, 0] }),
]);
