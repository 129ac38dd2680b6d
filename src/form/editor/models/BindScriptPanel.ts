/*
 * Keeps one action's bound scripts and the three script lists of the chosen one in step with what
 * is selected. A tap on a bound script fills the three lists, and a tap in one of those hands the
 * script to the editor, which gives a replacement object back when another type is picked.
 * Additions, replacements and deletions go straight into the arrays of the action that was passed
 * in, so the caller's object changes before anything is saved. `setUp` has to finish before
 * `updateBindScript` is called, as it creates the lists that are filled there.
 */
import { BinderForm, binder, hide, onTap, setShown, show } from '../../../components/base';
import type { ScrollList } from '../../../components/list';
import { askBeforeLoss } from '../../../dialog/ask';
import { type Button, type Node, register } from '../../../engine';
import type { ActionData, BindScriptData } from '../../../protocols/records';
import { EditorScrollListItem } from '../EditorScrollListItem';
import { FieldTable, setUpRows } from '../kit';
import { BIND_SCRIPT_FIELDS } from './fields';
import { ScriptEditor } from './ScriptEditor';
import {
  nextBindScript,
  removeRecord,
  SCRIPT_KIND,
  SCRIPT_KINDS,
  type Script,
  scriptsOf,
  untypedScript,
} from './scripts';

/** Edits the scripts that are bound to an action. The changed action is saved by the screen around this panel. */
export class BindScriptPanel extends BinderForm {
  bindScriptScrollList!: Node;
  addBindScriptBtn!: Button;
  deleteBindScriptBtn!: Button;
  touchScriptScrollList!: Node;
  addTouchScriptBtn!: Button;
  deleteTouchScriptBtn!: Button;
  executeScriptScrollList!: Node;
  addExecuteScriptBtn!: Button;
  deleteExecuteScriptBtn!: Button;
  elseExecuteScriptScrollList!: Node;
  addElseScriptBtn!: Button;
  deleteElseScriptBtn!: Button;
  bindScriptEditorNode!: Node;
  touchScriptEditorNode!: Node;
  saveActionScriptBtn!: Button;

  /**
   * The chosen element of the action's own list, not a copy. It stays set while one of its scripts
   * is open in the editor, because adding, replacing and deleting scripts look up their array
   * through it.
   */
  editorBindScriptData: BindScriptData | null = null;
  /** The selected script. Only one script can be selected in all three lists together. */
  private selected: { kind: SCRIPT_KIND; script: Script } | null = null;
  private action!: ActionData;
  private boundList!: ScrollList<BindScriptData>;
  private readonly lists = new Map<SCRIPT_KIND, ScrollList<Script>>();
  private fields!: FieldTable<BindScriptData>;
  private editor!: ScriptEditor;

  async setUp(onSave: () => Promise<void>): Promise<void> {
    binder.bindComponent(this);
    // The callback reads `boundList` only when it runs, so it may be passed here although the list
    // is created further down.
    this.fields = new FieldTable(this.bindScriptEditorNode, BIND_SCRIPT_FIELDS, () => this.boundList.refreshItemData());
    onTap(this.addBindScriptBtn, () => this.onClickAddBindActionScript());
    onTap(this.deleteBindScriptBtn, () => this.onClickDeleteBindActionScript());
    onTap(this.saveActionScriptBtn, onSave);
    this.editor = this.touchScriptEditorNode.getComponent(ScriptEditor)!;
    await this.editor.setUp((script) => this.replaceScript(script));
    this.boundList = await setUpRows<BindScriptData>(this.bindScriptScrollList, EditorScrollListItem, {
      field: 'bindScriptName',
      callBack: (_cell, bound) => this.selectBindScript(bound),
    });
    await this.setUpKind(
      SCRIPT_KIND.TOUCH,
      this.touchScriptScrollList,
      this.addTouchScriptBtn,
      this.deleteTouchScriptBtn,
    );
    await this.setUpKind(
      SCRIPT_KIND.EXECUTE,
      this.executeScriptScrollList,
      this.addExecuteScriptBtn,
      this.deleteExecuteScriptBtn,
    );
    await this.setUpKind(
      SCRIPT_KIND.ELSE,
      this.elseExecuteScriptScrollList,
      this.addElseScriptBtn,
      this.deleteElseScriptBtn,
    );
  }

  /**
   * The buttons are wired before the list has loaded. An early tap does no harm: without a chosen
   * bound script `addScript` returns at once, and so does `deleteScript` without a selection.
   */
  private async setUpKind(kind: SCRIPT_KIND, list: Node | null, add: Button | null, remove: Button | null) {
    onTap(add, () => this.addScript(kind));
    onTap(remove, () => this.deleteScript(kind));
    const callBack = (_cell: unknown, script: Script) => this.selectScript(kind, script);
    this.lists.set(kind, await setUpRows<Script>(list, EditorScrollListItem, { field: 'scriptName', callBack }));
  }

  /** Lists the action's bound scripts, with nothing selected. */
  updateBindScript(action: ActionData): void {
    this.action = action;
    this.boundList.updateListData(action.arrBindScript);
    this.selectBindScript(null);
  }

  // ---------------------------------------------------------------- bound scripts

  private selectBindScript(bound: BindScriptData | null): void {
    this.fields.show(bound);
    this.editorBindScriptData = bound;
    // The selection must go before `markScript` runs, or a script of the previous bound script
    // would still count as selected.
    this.selected = null;
    this.boundList.selectOnly(bound ? this.action.arrBindScript.indexOf(bound) : -1);
    for (const [kind, list] of this.lists) list.updateListData(bound && scriptsOf(bound, kind));
    this.markScript();
    setShown(!!bound, this.bindScriptEditorNode, this.saveActionScriptBtn);
    hide(this.touchScriptEditorNode);
  }

  /**
   * The new record is pushed before the list is filled, since `showRow` looks up its position in
   * the array. Selecting it afterwards opens its fields and the save button.
   */
  private onClickAddBindActionScript(): void {
    const { arrBindScript } = this.action;
    const bound = nextBindScript(arrBindScript);
    arrBindScript.push(bound);
    showRow(this.boundList, arrBindScript, bound);
    this.selectBindScript(bound);
  }

  private onClickDeleteBindActionScript(): void {
    // Both are taken before the question is asked, so the answer applies to the script named in
    // it.
    const { action, editorBindScriptData: bound } = this;
    if (!bound) return;
    void askBeforeLoss(`是否删除当前[${bound.bindScriptName}]绑定脚本?`, () => {
      removeRecord(action.arrBindScript, bound);
      this.showDeletion();
    });
  }

  /** Shows the lists after a deletion, with the save button, since a deletion has to be saved as well. */
  private showDeletion(): void {
    this.updateBindScript(this.action);
    show(this.saveActionScriptBtn);
  }

  // ---------------------------------------------------------------- triggers and effects of a bound script

  private selectScript(kind: SCRIPT_KIND, script: Script): void {
    // Opening a script swaps the panels: the fields of the bound script are hidden, while
    // `editorBindScriptData` is kept. Tapping the bound script again brings its fields back.
    this.selected = { kind, script };
    this.markScript();
    hide(this.bindScriptEditorNode);
    this.editor.updateBattleScriptData(script, kind);
  }

  /**
   * Marks the selected script in its own list and clears the marks in the others. The search is by
   * object identity, so a list that doesn't hold this very object gets -1. It reads the rows a
   * list has now, so the lists must be filled first.
   */
  private markScript(): void {
    for (const list of this.lists.values()) {
      list.selectOnly(this.selected ? list.arrItemGridDatas.indexOf(this.selected.script) : -1);
    }
  }

  /**
   * Needs a chosen bound script. The new script is scrolled into sight but not opened; the user
   * taps it to edit it.
   */
  private addScript(kind: SCRIPT_KIND): void {
    if (!this.editorBindScriptData) return;
    const scripts = scriptsOf(this.editorBindScriptData, kind);
    const script = untypedScript();
    scripts.push(script);
    showRow(this.lists.get(kind)!, scripts, script);
  }

  /**
   * Puts the new object at the index of the old one, so the order of the scripts stays. It must
   * then be selected again, because `selected` still holds the old object, which a later search in
   * the array would not find.
   */
  private replaceScript(script: Script): void {
    const { kind, script: old } = this.selected!;
    const scripts = scriptsOf(this.editorBindScriptData!, kind);
    scripts[scripts.indexOf(old)] = script;
    showRow(this.lists.get(kind)!, scripts, script);
    this.selectScript(kind, script);
  }

  /**
   * The three lists share one selection, so a delete button acts only if the selected script
   * belongs to its own list. After the deletion the bound script is deselected too, since
   * `showDeletion` starts the whole panel afresh.
   */
  private deleteScript(kind: SCRIPT_KIND): void {
    if (this.selected?.kind !== kind) return;
    const { script } = this.selected;
    const scripts = scriptsOf(this.editorBindScriptData!, kind);
    void askBeforeLoss(`是否删除当前[${script.scriptName}]${SCRIPT_KINDS[kind].name}?`, () => {
      removeRecord(scripts, script);
      this.showDeletion();
    });
  }
}
register('BindScriptPanel', BindScriptPanel);

/** Fills a list again, and scrolls just as far as needed to show `record`. */
function showRow<T>(list: ScrollList<T>, records: T[], record: T): void {
  // For a list with one record in each row. With a view height of 300, rows of 45 and a space of
  // 5, six rows are in sight: a record at index 9 gives 10 - 6 = 4, so rows 4 to 9 show. At index
  // 2 the result would be -3, which becomes 0.
  const rowsInSight = Math.floor(list.viewHeight / (list.itemHeight + list.option.itemSpaceY));
  list.updateListData(records, Math.max(0, records.indexOf(record) + 1 - rowsInSight));
}
