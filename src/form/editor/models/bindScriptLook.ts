/*
 * Builds the prefab of the panel that edits an action's bound scripts. The panel's parts are named
 * after members of `BindScriptPanel`, and the nested editor's after members of `ScriptEditor`, so
 * each component finds its own nodes by name. The screen that hosts the panel only supplies the
 * name and the place of the whole.
 */
import { LEFT, type Pair, RIGHT } from '../../../components/kit';
import type { Bound, Button, Entry, Node, Ui } from '../../../engine';
import { CONTROL_HEIGHT, caption, dock, fieldGrid, inputBox, NOTE, tool, well } from '../kit';
import { BindScriptPanel } from './BindScriptPanel';
import { BIND_SCRIPT_FIELDS, SCRIPT_FIELDS } from './fields';
import { ScriptEditor } from './ScriptEditor';

/**
 * Exactly four lists of 187 and three gaps of 8: 748 + 24 = 772. Change it together with
 * `LIST_WIDTH`.
 */
const WIDTH = 772;
const LIST_WIDTH = 187;

type Own<T> = Bound<BindScriptPanel, T>;
const LISTS: [title: string, list: Own<Node>, add: Own<Button>, remove: Own<Button>][] = [
  ['脚本列表', 'bindScriptScrollList', 'addBindScriptBtn', 'deleteBindScriptBtn'],
  ['触发脚本列表', 'touchScriptScrollList', 'addTouchScriptBtn', 'deleteTouchScriptBtn'],
  ['执行脚本列表', 'executeScriptScrollList', 'addExecuteScriptBtn', 'deleteExecuteScriptBtn'],
  ['非执行脚本列表', 'elseExecuteScriptScrollList', 'addElseScriptBtn', 'deleteElseScriptBtn'],
];

/** The prefab of a `BindScriptPanel`: four lists side by side, and below them the editor of the selected script. */
export function bindScriptPanel<C>(screen: Ui<C>, name: Bound<C, Node>, at: Pair): Entry {
  const ui = screen.for(BindScriptPanel);
  // Subtracting 1.5 centres four columns around 0: with a step of 195 they stand at -292.5, -97.5,
  // 97.5 and 292.5. A fifth list would need 2 here.
  const lists = LISTS.map(([title, list, add, remove], i) =>
    ui.plain({ at: [(i - 1.5) * (LIST_WIDTH + 8), 0] }, [
      caption(ui, title, { ...LEFT, at: [4 - LIST_WIDTH / 2, 244] }),
      ui.scrollList(list, { size: [LIST_WIDTH, 204], at: [0, 128] }),
      tool(ui, add, { text: '添加', width: 88, at: [-48, -4] }),
      tool(ui, remove, { text: '删除', kind: 'danger', width: 88, at: [48, -4] }),
    ]),
  );
  // Made with `screen`, not `ui`, because `name` is a member of the hosting screen. The panel
  // starts inactive.
  return screen.node(name, { at, active: false, with: [BindScriptPanel] }, [
    tool(ui, 'saveActionScriptBtn', { text: '保存', at: [WIDTH / 2 - 36, 282] }),
    ...lists,
    well(ui, { size: [WIDTH, 306], at: [0, -185] }),
    fieldGrid(ui, 'bindScriptEditorNode', BIND_SCRIPT_FIELDS, { width: 500, captionWidth: 130, at: [-125, -44] }),
    ui.node('touchScriptEditorNode', { with: [ScriptEditor] }, scriptEditor(ui.for(ScriptEditor))),
  ]);
}

/**
 * The picker of script types comes last and starts inactive. Its place overlaps the four lists
 * above, not the fields of the script.
 */
const scriptEditor = (ui: Ui<ScriptEditor>): Entry[] => [
  fieldGrid(ui, 'scriptFieldsNode', SCRIPT_FIELDS, { columns: 2, width: 378, captionWidth: 130, at: [3, -44] }),
  ui.node('execScriptTitleNode', { size: [120, CONTROL_HEIGHT], at: [-313, -100] }, [
    caption(ui, '执行方法(?):', { ...RIGHT, at: [60, 0] }),
  ]),
  inputBox(ui, 'touchExecScriptEditBox', { width: 618, at: [64, -100] }),
  ui.label('scriptDescLabel', { ...NOTE, ...LEFT, maxWidth: 608, at: [-235, -134] }),
  ui.scrollView('parameterScrollView', { size: [756, 180], at: [0, -240] }),
  ui.node('scriptTypePickerNode', { active: false }, [
    dock(ui, { size: [WIDTH, 336], at: [0, 132] }, [ui.scrollList('scriptTypeListNode', { size: [WIDTH - 16, 324] })]),
  ]),
];
