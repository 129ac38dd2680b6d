/*
 * Lays out the catalogue window for EditorModelInfoForm: a preview on the left, the fields beside
 * it, and the status below them. The status label is separate from the fields because they may
 * already hold a suggested status.
 */
import { LEFT, RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorModelInfoForm } from './EditorModelInfoForm';
import { caption, dock, fieldGrid, tool, VALUE, WINDOW } from './kit';
import { INFO_FIELDS } from './models/fields';
import { previewWell } from './models/look';

export default prefab(EditorModelInfoForm, WINDOW, (ui) => [
  dock(ui, { size: [920, 344], title: '编辑模型信息', close: 'closeBtn' }, [
    previewWell(ui, 'previewNode', { size: [280, 280], at: [-308, -20] }),
    fieldGrid(ui, 'infoFieldsNode', INFO_FIELDS, { width: 616, at: [148, 120] }),
    caption(ui, '当前状态:', { ...RIGHT, at: [-64, -96] }),
    ui.label('statusLabel', { ...VALUE, ...LEFT, at: [-46, -96] }),
    tool(ui, 'editBtn', { text: '修改', at: [412, -144] }),
  ]),
]);
