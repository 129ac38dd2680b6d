/*
 * Shows one script at a time and writes typed parameters into that same object. Picking another
 * type doesn't change the object: a new one is built and handed to `onReplace`, whose receiver has
 * to store it and call `updateBattleScriptData` with it. Which boxes appear is decided by
 * `ScriptParameters`, and the cells on screen are filled again from it after every edit. `setUp`
 * must have finished before a script is shown.
 */
import { BinderForm, binder, hide, loadPrefab, makePart, onTap, setShown, show } from '../../../components/base';
import type { ScrollList } from '../../../components/list';
import { baseTips } from '../../../dialog/messageBox';
import { type EditBox, type Label, type Node, type Prefab, register, type ScrollView } from '../../../engine';
import type { ScriptRow } from '../../../scene/battle/script/battleScripts';
import { EditorScriptEditBoxItem } from '../EditorScriptEditBoxItem';
import { EditorScrollListItem } from '../EditorScrollListItem';
import { FieldTable, setUpRows } from '../kit';
import { SCRIPT_FIELDS } from './fields';
import { ScriptParameters } from './ScriptParameters';
import { describeType, SCRIPT_KIND, SCRIPT_KINDS, type Script, withType } from './scripts';

/**
 * Used for both the cell positions and the height of the scrolled content, which have to agree.
 */
const COLUMNS = 3;

/** Edits one script: its type, which is picked from a list, and a text box for each of its parameters. */
export class ScriptEditor extends BinderForm {
  scriptFieldsNode!: Node;
  execScriptTitleNode!: Node;
  touchExecScriptEditBox!: EditBox;
  scriptDescLabel!: Label;
  parameterScrollView!: ScrollView;
  scriptTypePickerNode!: Node;
  scriptTypeListNode!: Node;

  /** The cells for parameters. They are made when they are needed, and used again for other scripts. */
  private readonly cells: EditorScriptEditBoxItem[] = [];
  private cellPrefab: Prefab | null = null;
  private kind = SCRIPT_KIND.TOUCH;
  private fields!: FieldTable<Script>;
  private types!: ScrollList<ScriptRow>;

  /** @param onReplace called with the script that replaces the shown one */
  async setUp(onReplace: (script: Script) => void): Promise<void> {
    binder.bindComponent(this);
    this.fields = new FieldTable(this.scriptFieldsNode, SCRIPT_FIELDS);
    this.fields.onPick('scriptName', () => this.onTouchEndTouchScriptNameComBox());
    onTap(this.execScriptTitleNode, () => this.onClickScriptTip());
    this.touchExecScriptEditBox.node.on('edit-ended', () => this.showRoutine());
    this.cellPrefab = await loadPrefab(this.node, 'EditorScriptEditBoxItem');
    this.types = await setUpRows<ScriptRow>(this.scriptTypeListNode, EditorScrollListItem, {
      columns: 4,
      field: 'scriptName',
      // The picker isn't closed here. It is hidden when the new script comes back through
      // `updateBattleScriptData`.
      callBack: (_cell, row) => onReplace(withType(this.script, this.kind, row)),
    });
  }

  /**
   * Valid only once a script has been shown; before that there is no record behind the fields.
   */
  private get script(): Script {
    return this.fields.record!;
  }

  /**
   * Fills a missing name or routine in the script itself, before the fields read them: a script of
   * type 12 without a name gets "12". The kind is set first as well, because the picker and the
   * tips depend on it.
   */
  updateBattleScriptData(script: Script, kind: SCRIPT_KIND): void {
    script.scriptName ||= String(script.scriptType);
    script.execScript ||= String(script.scriptType);
    this.kind = kind;
    this.fields.show(script);
    this.showRoutine();
    this.scriptDescLabel.text = describeType(kind, script.scriptType);
    show(this.node);
    hide(this.scriptTypePickerNode);
    this.updateBattleScriptEditBox(new ScriptParameters(script, kind));
    this.parameterScrollView.scrollToTop();
  }

  /** Shows `execScript`, also after each edit of its box: the user can copy this text, but not change it. */
  private showRoutine(): void {
    this.touchExecScriptEditBox.text = this.script.execScript;
  }

  private onTouchEndTouchScriptNameComBox(): void {
    const { types } = SCRIPT_KINDS[this.kind];
    // A type that isn't in the list gives -1: the list then starts at its top and nothing is
    // marked.
    const index = types.findIndex(({ scriptType }) => scriptType === this.script.scriptType);
    setShown(!this.scriptTypePickerNode.active, this.scriptTypePickerNode);
    // The marked type comes into sight, with three rows of others above it.
    this.types.updateListData(types, Math.max(0, index - 12));
    this.types.selectOnly(index);
  }

  private onClickScriptTip(): void {
    void baseTips.openView(SCRIPT_KINDS[this.kind].tips[this.script.scriptType] ?? '');
  }

  /**
   * Cells are only ever added. After a script with 7 parameters, one with 2 leaves five cells
   * hidden for later use.
   */
  private updateBattleScriptEditBox(parameters: ScriptParameters): void {
    if (!this.cellPrefab) return;
    const content = this.parameterScrollView.content!;
    while (this.cells.length < parameters.cells.length) this.addCell(this.cellPrefab, content);
    this.cells.forEach((cell, index) => {
      const parameter = parameters.cells[index];
      // A reused cell must lose its old listener first, or a typed text would also go into the
      // parameters it showed before.
      cell.removeItemEditBoxEvent();
      setShown(!!parameter, cell);
      if (!parameter) return;
      cell.updateItem([parameter.field, parameter.value], parameter.caption);
      cell.addItemEditBoxEvent((_cell, _pair, text) => {
        parameters.edit(index, text);
        // An edit of a count can replace the whole set of boxes, so all cells are filled again.
        // This also passes the stored value back to a box whose text was refused.
        this.updateBattleScriptEditBox(parameters);
      });
    });
    content.setSize(content.width, Math.ceil(parameters.cells.length / COLUMNS) * this.cellPrefab.root.height);
  }

  private addCell(prefab: Prefab, content: Node): void {
    const cell = makePart(prefab, EditorScriptEditBoxItem);
    const { node } = cell;
    const index = this.cells.length;
    // Columns are centred around x = 0 and rows go downwards from y = 0. Index 4 is column 1 of
    // row 1, so its cell is at x = 0 and y = -1.5 heights; index 3 is one width to the left of it.
    // A cell keeps this place for good, so its index must be its position in `cells`.
    node.setPosition(
      ((index % COLUMNS) - (COLUMNS - 1) / 2) * node.width,
      -(Math.floor(index / COLUMNS) + 0.5) * node.height,
    );
    content.addChild(node);
    this.cells.push(cell);
  }
}
register('ScriptEditor', ScriptEditor);
