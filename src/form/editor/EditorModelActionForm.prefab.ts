/*
 * Lays out the window for a model's actions in three columns: the list with a preview below it,
 * the fields and boxes of the edited action, and its scripts. The node names match the fields of
 * EditorModelActionForm, which fills them and switches between the list and the script panel.
 */
import { LEFT, RIGHT, row, text } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorModelActionForm } from './EditorModelActionForm';
import { CAPTION, CONTROL_HEIGHT, caption, dock, editorPicture, fieldGrid, NOTE, tool, VALUE, WINDOW } from './kit';
import { bindScriptPanel } from './models/bindScriptLook';
import { boxEditor } from './models/boxEditorLook';
import { ACTION_FIELDS } from './models/fields';
import { previewWell } from './models/look';

/** The x of the three columns: the list of actions, the edited action, and its scripts. */
const [LIST, ACTION, SCRIPTS] = [-658, -276, 382];
/**
 * The y of the top line, shared by the controls of the first two columns. The window is 700 high,
 * so its upper edge is at 350 and 68 remain above this line.
 */
const TOP = 282;

/**
 * Positions count from the middle of the window. The list, 220 wide at x -658, runs from -768 to
 * -548 and so starts 12 inside the left edge at -780. A change of the window's width moves that
 * edge but not the columns.
 */
export default prefab(EditorModelActionForm, WINDOW, (ui) => [
  dock(ui, { size: [1560, 700], title: '编辑动作', close: 'closeBtn' }, [
    ui.node('modelActionComBoxNode', { sprite: editorPicture('box'), size: [220, CONTROL_HEIGHT], at: [LIST, TOP] }, [
      ui.label('modelActionNameLabel', { ...VALUE, ...LEFT, maxWidth: 170, at: [-98, 0] }),
      ui.plain({ sprite: editorPicture('arrow'), at: [94, 0] }),
    ]),
    ui.scrollList('modelActionNode', { size: [220, 344], at: [LIST, 88] }),
    previewWell(ui, 'previewNode', { size: [220, 246], at: [LIST, -215] }),

    fieldGrid(ui, 'actionFieldsNode', ACTION_FIELDS, {
      columns: 2,
      width: 260,
      captionWidth: 112,
      at: [ACTION, TOP + 16],
    }),
    caption(ui, '总帧数:', { ...RIGHT, at: [ACTION + 104, TOP] }),
    ui.label('totalFrameLabel', { ...VALUE, ...LEFT, maxWidth: 52, at: [ACTION + 122, TOP] }),
    tool(ui, 'refreshTotalFrameBtn', { text: '刷新', kind: 'quiet', at: [ACTION + 216, TOP] }),
    row(ui, { anchor: [1, 0.5], at: [ACTION + 252, -4] }, [
      tool(ui, 'refreshAllTotalFrameBtn', { text: '刷新全部帧数', kind: 'quiet' }),
      tool(ui, 'addModelActionBtn', { text: '添加' }),
      tool(ui, 'saveModelActionBtn', { text: '保存' }),
      tool(ui, 'deleteModelActionBtn', { text: '删除', kind: 'danger' }),
    ]),
    boxEditor(ui, 'boxEditorNode', [ACTION, -74]),

    ui.node('bindScriptNode', { sprite: editorPicture('tool_quiet'), size: [124, CONTROL_HEIGHT], at: [58, TOP] }, [
      ui.text('切换绑定脚本', CAPTION),
    ]),
    text(ui, '点一下左边的动作，这里就列出它的脚本', { ...NOTE, at: [SCRIPTS, -180] }),
    bindScriptPanel(ui, 'modelBindScriptNode', [SCRIPTS, 0]),
  ]),
]);
