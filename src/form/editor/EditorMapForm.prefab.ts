/*
 * Lays out the window for a map's settings: the chapter's maps at the left, the fields in two
 * columns beside them, and below these the map's picture and three buttons. A single drop-down,
 * placed outside the dock, serves all fields whose value is picked from a list.
 */
import { LEFT } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorMapForm } from './EditorMapForm';
import { MAP_FIELDS } from './frame/mapFields';
import { caption, dock, dropDown, fieldGrid, tool, WINDOW, well } from './kit';

export default prefab(EditorMapForm, WINDOW, (ui) => [
  dock(ui, { size: [920, 656], title: '编辑地图', close: 'closeBtn' }, [
    caption(ui, '地图列表', { ...LEFT, at: [-444, 264] }),
    ui.scrollList('mapListNode', { size: [252, 558], at: [-318, -33] }),
    fieldGrid(ui, 'fieldsNode', MAP_FIELDS, { columns: 2, width: 314, at: [138, 276] }),
    well(ui, { size: [516, 212], at: [186, -154] }, [ui.sprite('mapSprite', { size: [500, 200] })]),
    tool(ui, 'deleteMapBtn', { text: '删除地图', kind: 'danger', width: 120, at: [-12, -296] }),
    tool(ui, 'addMapBtn', { text: '添加地图', width: 120, at: [256, -296] }),
    tool(ui, 'editorMapBtn', { text: '修改地图', width: 120, at: [384, -296] }),
  ]),
  dropDown(ui, 'dropDownNode', { width: 220, rows: 8 }),
]);
