/*
 * Fills the common palette of models with the entry's fields and two buttons that open the model's
 * editors. The other nodes that EditorSingleEnemyForm uses, such as its menu, list and preview,
 * have to come from modelPalette.
 */
import { prefab } from '../../engine';
import { EditorSingleEnemyForm } from './EditorSingleEnemyForm';
import { fieldGrid, tool, WINDOW } from './kit';
import { ENTRY_FIELDS } from './map/fields';
import { DETAILS, modelPalette } from './map/look';

export default prefab(EditorSingleEnemyForm, WINDOW, (ui) =>
  modelPalette(ui, [
    fieldGrid(ui, 'fieldsNode', ENTRY_FIELDS, DETAILS),
    tool(ui, 'cardInfoBtn', { text: '信息', kind: 'quiet', width: 64, at: [-126, -266] }),
    tool(ui, 'modelScriptBtn', { text: '脚本', kind: 'quiet', width: 64, at: [-54, -266] }),
  ]),
);
