/*
 * Lays out the window in which the ground of one map cell is chosen: a palette of twelve slots on
 * the left, the extra fields of a moving cell on the right, the place and the buttons below. The
 * node names match the fields of EditorMapGridTypeForm. The add and delete buttons share one
 * position, because the form shows only one of them at a time.
 */
import { LEFT, text } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorMapGridTypeForm } from './EditorMapGridTypeForm';
import { caption, dock, editorPicture, fieldGrid, NOTE, tool, VALUE, WINDOW, well } from './kit';
import { PLACE_FIELDS, WAY_FIELDS } from './map/fields';

/**
 * Both field grids take this shape, so their columns line up.
 */
const GRID = { columns: 2, width: 212, captionWidth: 96 };

export default prefab(EditorMapGridTypeForm, WINDOW, (ui) => [
  dock(ui, { size: [880, 464], title: '地形', close: 'closeBtn' }, [
    ui.plain({ sprite: editorPicture('bar'), size: [392, 344], at: [-228, 4] }, [
      ui.plain({ at: [0, 12] }, [
        ui.node('selectNode', { sprite: editorPicture('row_on'), size: [82, 82], active: false }),
        ui.slots('paletteNode', 12, { size: [70, 70], stepX: 94, stepY: 110, columns: 4 }),
      ]),
    ]),
    well(ui, { size: [440, 344], at: [204, 4] }, [
      caption(ui, '移动的格子才有更多设置', { at: [0, 14] }),
      text(ui, '水面等地形只管规则，画面由地图资源决定', { ...NOTE, at: [0, -14] }),
      ui.node('moveNode', { sprite: editorPicture('row'), size: [440, 344], active: false }, [
        fieldGrid(ui, 'placeFieldsNode', PLACE_FIELDS, { ...GRID, at: [0, 128] }),
        fieldGrid(ui, 'wayFieldsNode', WAY_FIELDS, { ...GRID, at: [0, 68] }),
      ]),
    ]),
    ui.label('placeLabel', { ...VALUE, ...LEFT, at: [-424, -200] }),
    tool(ui, 'addBtn', { text: '添加', at: [388, -200] }),
    tool(ui, 'editBtn', { text: '修改', at: [308, -200] }),
    tool(ui, 'deleteBtn', { text: '删除', kind: 'danger', at: [388, -200] }),
  ]),
]);
