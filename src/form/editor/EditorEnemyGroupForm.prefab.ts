/*
 * Lays out the group window. addBtn and editBtn share one place, so only one can be used at a
 * time. The drop-down stands outside the dock, after it, to lie over the fields.
 */
import { prefab } from '../../engine';
import { EditorEnemyGroupForm } from './EditorEnemyGroupForm';
import { dock, dropDown, fieldGrid, tool, WINDOW } from './kit';
import { GROUP_FIELDS } from './map/fields';

export default prefab(EditorEnemyGroupForm, WINDOW, (ui) => [
  dock(ui, { size: [400, 312], title: '添加分组', close: 'closeBtn' }, [
    fieldGrid(ui, 'fieldsNode', GROUP_FIELDS, { width: 376, captionWidth: 128, at: [4, 100] }),
    tool(ui, 'addBtn', { text: '添加', at: [148, -124] }),
    tool(ui, 'editBtn', { text: '修改', at: [148, -124] }),
  ]),
  dropDown(ui, 'dropDownNode', { width: 224, rows: 2 }),
]);
