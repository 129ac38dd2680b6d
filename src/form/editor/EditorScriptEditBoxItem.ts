import { BinderForm, binder } from '../../components/base';
import { type EditBox, type Label, register } from '../../engine';

type Pair = readonly [field: string, value: number | string];
type Handler = (cell: EditorScriptEditBoxItem, pair: Pair, text: string) => unknown;

/** One parameter of a script: a caption and a text box. */
export class EditorScriptEditBoxItem extends BinderForm {
  editorItemText!: Label;
  editorItemEditBox!: EditBox;

  itemData: Pair = ['', ''];
  callBack: Handler | null = null;

  /** Called by the script editor, which fills cells before they are first shown. */
  bindComponent(): void {
    binder.bindComponent(this);
    const box = this.editorItemEditBox;
    box.node.on('edit-ended', () => this.callBack?.(this, this.itemData, box.text));
  }

  updateItem(pair: Pair, caption = ''): void {
    const [field, value] = pair;
    this.itemData = pair;
    this.editorItemText.text = `${caption || field}:`;
    this.editorItemEditBox.text = String(value);
    this.editorItemEditBox.placeholder = field;
  }

  addItemEditBoxEvent(handler: Handler): void {
    this.callBack = handler;
  }

  removeItemEditBoxEvent(): void {
    this.callBack = null;
  }
}
register('EditorScriptEditBoxItem', EditorScriptEditBoxItem);
