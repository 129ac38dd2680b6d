/*
 * Lays out the script editor: two columns of fields on the left with the action and save buttons
 * below, and the preview above the box editor on the right. The button row ends at 42, just short
 * of the preview, whose left edge is 328 - 520 / 2 = 68.
 */
import { row } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorModelScriptForm } from './EditorModelScriptForm';
import { dock, fieldGrid, tool, WINDOW } from './kit';
import { boxEditor } from './models/boxEditorLook';
import { DATA_FIELDS } from './models/fields';
import { previewWell } from './models/look';

export default prefab(EditorModelScriptForm, WINDOW, (ui) => [
  dock(ui, { size: [1200, 600], title: '编辑模型脚本', close: 'closeBtn' }, [
    fieldGrid(ui, 'dataFieldsNode', DATA_FIELDS, { columns: 2, width: 320, captionWidth: 108, at: [-270, 248] }),
    row(ui, { anchor: [1, 0.5], at: [42, -272] }, [
      tool(ui, 'editActionBtn', { text: '编辑动作', kind: 'quiet' }),
      tool(ui, 'saveBtn', { text: '保存' }),
    ]),
    previewWell(ui, 'previewNode', { size: [520, 264], at: [328, 116] }),
    boxEditor(ui, 'boxEditorNode', [328, -24]),
  ]),
]);
