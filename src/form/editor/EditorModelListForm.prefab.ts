/*
 * Lays out the model browser: the catalogue menu on the left, the list in the middle, the texts
 * and preview of the selected model on the right, and a row of buttons under the list and under
 * the preview. The names of the nodes and buttons are those of the fields in EditorModelListForm,
 * so rename them in both places.
 */
import { LEFT, row, text } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorModelListForm } from './EditorModelListForm';
import { caption, dock, fieldGrid, NOTE, tool, WINDOW } from './kit';
import { ENTRY_FIELDS } from './models/fields';
import { catalogueMenu, MENU_WIDTH, previewWell } from './models/look';

/**
 * The button rows line up with what stands above them. The list's left edge is -118 - 856 / 2 =
 * -546, where the left row starts. The preview's right edge is 517 + 382 / 2 = 708, where the
 * right row ends.
 */
export default prefab(EditorModelListForm, WINDOW, (ui) => [
  dock(ui, { size: [1440, 660], title: '编辑模型列表', close: 'closeBtn' }, [
    catalogueMenu(ui, 'slideMenuNode', { size: [MENU_WIDTH, 596], at: [-634, -20] }),
    ui.scrollList('modelListNode', { size: [856, 556], at: [-118, 4] }),
    row(ui, { anchor: [0, 0.5], at: [-546, -302] }, [
      tool(ui, 'checkAssetsBtn', { text: '检查', kind: 'quiet' }),
      tool(ui, 'refreshAllTotalFrameBtn', { text: '更新动作帧', kind: 'quiet' }),
      tool(ui, 'refreshAllMapHashValueBtn', { text: '更新层级', kind: 'quiet' }),
    ]),

    caption(ui, '详细信息查看', { ...LEFT, at: [328, 264] }),
    text(ui, '再点一次模型可添加新的', { ...NOTE, ...LEFT, at: [440, 264] }),
    fieldGrid(ui, 'entryFieldsNode', ENTRY_FIELDS, { width: 390, captionWidth: 88, at: [521, 244] }),
    previewWell(ui, 'previewNode', { size: [382, 356], at: [517, -96] }),
    row(ui, { anchor: [1, 0.5], at: [708, -302] }, [
      tool(ui, 'addModelBtn', { text: '添加' }),
      tool(ui, 'editModelBtn', { text: '修改' }),
      tool(ui, 'editCardInfoBtn', { text: '信息' }),
      tool(ui, 'editModelScriptBtn', { text: '脚本' }),
      tool(ui, 'testModelBtn', { text: '测试卡牌', kind: 'quiet' }),
      tool(ui, 'deleteModelBtn', { text: '测试合批', kind: 'quiet' }),
    ]),
  ]),
]);
